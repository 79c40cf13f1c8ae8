/*
 * Builds the main page of the prize draws and keeps its guarantee counter in step with the server.
 * OnShow requests the state, GachaManager stores the answer in its watched state, and the binding
 * from SetUp then runs ShowState. The draw buttons go through GachaManager.AskToDraw, which asks
 * for confirmation before it sends anything. Background, GemDisplay and DrawButton are static
 * because GachaRewardDialog builds its own view with them.
 */
using Lantern.Game.Items;
using Lantern.Game.Look.Scenery;

namespace Lantern.Game.Market;

/// <summary>The prize draws: the chance of each tier, the number of draws until a guaranteed S prize, and the buttons to draw.</summary>
public sealed class GachaDialog : BaseDialog<GachaDialog>
{
    static readonly Color sky = Color.FromHex("#E8663C"), ground = Color.FromHex("#6A2A3A");

    Label txProtectCounter = null!;
    Slider progress = null!;

    static GachaManager Draws => GachaManager.GetInstance();

    /// <summary>
    /// Until the first answer arrives there is no state, so the template comes from the local data.
    /// Build needs it at once for the chances and prices, and the template for ActiveGacha must
    /// therefore exist.
    /// </summary>
    static GachaTemplate Gacha => Draws.state.Value?.Gacha ?? ScriptObjectManager.GetInstance().GetGachaTemplate(GachaManager.ActiveGacha)!;

    /// <summary>Returns the background scenery, which <see cref="GachaRewardDialog"/> uses too.</summary>
    internal static Rect Background() => Landscape.Of(sky, ground, "old-pine", "far-pagoda", "", "", "tea-house");

    /// <summary>Returns the display of the player's gems.</summary>
    internal static StackLayout GemDisplay() =>
        Amount(TextIcons.Gem, Text("").Shows(RoleInventoryManager.GetInstance().roleInventoryData, static purse => $"{purse.Gem:N0}"), Theme.Gem).Width(260);

    protected override void SetUp() => Draws.state.Bind(this, _ => ShowState());

    protected override void OnShow() => Request(Messages.Gacha, GachaManager.ActiveGacha);

    protected override void Refresh() => ShowState();

    void ShowState()
    {
        // Without a state the counter is unknown, so a placeholder and an empty bar stand in for
        // it.
        if (Draws.state.Value is not { } state)
        {
            (txProtectCounter.Text, progress.Value) = ("…", 0);
            return;
        }
        txProtectCounter.Text = Word($"再抽 <b><size=52><i>{state.DrawsUntilS}</i></size></b> 次,必出 <color=#ff3333><size=64><i>S</i></size></color> 级奖励");
        // The cast comes before the division, since dividing two integers would keep the bar at 0
        // until it is full. With a guarantee at 80 and 30 draws since the last S, the bar shows
        // 0.375 and the text above says 50.
        progress.Value = (float)state.DrawsSinceS / state.Gacha.protectCountS.Value;
    }

    /// <summary>Returns a row with the icon, the letter and the chance of a tier.</summary>
    static Node ChanceRow(DrawTier tier)
    {
        var (letter, chance) = (Text("", 34, tier.Color()).Bold(), Text("", 28).Bold());
        (letter.Text, chance.Text) = ($"{tier}", $"{Gacha.Chance(tier):P1}");
        return Row(Icon(tier.Icon(), 48, tier.Color()), letter, chance).Spacing(Theme.SmallGap);
    }

    /// <summary>Returns a button with the price of the draws, which is red while the player can't pay it.</summary>
    internal static Button DrawButton(Label caption, int count, bool isMain, Action draw)
    {
        var price = Text("", 28, isMain ? Theme.Ink : Theme.Gem).Bold().Centered();
        // On gold, only a dark red can be read.
        var tooHighColor = isMain ? "A32A1C" : "f33";
        // Runs again when the purse changes, so the colour of the price follows the gems while the
        // button is visible.
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(price, purse =>
        {
            // Widened to long before multiplying, so a high unit price can't overflow. At 300 gems
            // per draw, ten draws cost 3,000: a purse of 2,999 turns the price red, one of exactly
            // 3,000 does not.
            var cost = (long)Gacha.drawUnitPrice.Value * count;
            price.Text = $"<sprite=23>{(purse.Gem < cost ? $"<color=#{tooHighColor}>{cost:N0}</color>" : $"{cost:N0}")}";
        });
        caption.Bold().Centered().OneLine().Color = isMain ? Theme.Ink : Theme.Paper;
        var content = Column(caption, price).Spacing(2).Padding(new Insets(Theme.Gap, 12));
        return (isMain ? PrimaryButton(content, draw) : Button(content, draw)).GrowX();
    }

    void Help() =>
        Ask(() =>
            $"每抽一次,先定等级:S {Gacha.chanceS:P1},A {Gacha.chanceA:P1},其余是 B。连续 {Gacha.protectCountS.Value} 次里必有一次 S,{Gacha.protectCountAS.Value} 次里必有一次 A 或更好。\n奖品先放进奖品箱:大多可以收下,有几样能放弃换别的。每抽一次还留下一块晶石,晶石商店认它。");

    protected override Node Build()
    {
        var page = Page("琉璃抽取",
            Row(GemDisplay()).Aligned(Align.Center, Align.Center),
            Spacer(),
            Pressable(Column(
                txProtectCounter = Text("", 30).Centered(),
                progress = Bar(DrawTier.S.Color(), 16),
                Row(ChanceRow(DrawTier.S), Spacer(), ChanceRow(DrawTier.A), Spacer(), ChanceRow(DrawTier.B), Spacer(),
                    Row(Text("奖品", 28, Theme.Gold).Bold(), Icon("chevron-right", 28)).Spacing(4)))
                .Spacing(Theme.Gap).Padding(Theme.Margin).Background(Theme.Glass), static () => View<GachaRewardShowDialog>().Show(Gacha)),
            Row(
                Tile("chest", "奖品箱", Open<GachaStorageDialog>).Marked(Draws.storedCount),
                Tile("crystal-cluster", "晶石商店", Open<GachaShopDialog>)),
            Row(
                DrawButton(Text("抽 1 次"), 1, isMain: false, static () => GachaManager.AskToDraw(Gacha, 1)),
                DrawButton(Text("抽 10 次"), 10, isMain: true, static () => GachaManager.AskToDraw(Gacha, 10))));
        page.Content.GetComponent<StackLayout>()!.Spacing(Theme.Gap);
        Layer(Background(), Layer(Icon("stone-lantern", 430, Color.FromHex("#3A120C")).Pin(0.5f, 0.5f)).Size(0, 0).At(0.5f, Landscape.LanternHeight))
            .Stretch().Node.SetParent(page);
        // The scenery has just been added to the page after the frame, so the frame has to come to
        // the front again or the scenery would cover the controls.
        page.Frame.Node.MoveToFront();
        IconButton("question", Help).Pin(0, 1, 12, -12).Node.SetParent(page.Frame);
        return page;
    }
}
