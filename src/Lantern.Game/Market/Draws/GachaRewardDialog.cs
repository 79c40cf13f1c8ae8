/*
 * Presents the result of a draw as a timed reveal. Show replaces the lanterns, resets the counter
 * and starts a chain in which OpenNext opens one lantern and schedules itself for the next. A tap
 * or Back runs OpenAll instead, and both ways end in Finish, which brings up the buttons. The
 * chain and the taps share openedCount, so a lantern opened by one is not opened again by the
 * other. Garland draws the strings and PrizeLantern holds the two looks of a prize.
 */
using System.Numerics;
using Lantern.Engine.Animation;
using Lantern.Engine.Drawing;
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Market;

/// <summary>
/// Shows drawn prizes as lanterns that hang on strings, in the order of the draws. The icon and colour of a lantern show the tier of its prize. The lanterns
/// open one after the other; a tap opens all.
/// </summary>
public sealed class GachaRewardDialog : BaseDialog<GachaRewardDialog>
{
    const float PauseSeconds = 0.15f, LongPauseSeconds = 0.7f;

    const float StringSag = 60, StringWidth = 3, SingleLanternSize = 320, LanternSize = 150, NameWidth = 210;

    /// <summary>Number of lanterns on each string for two to ten prizes.</summary>
    static readonly int[] lanternsPerString = [3, 4, 3];

    static readonly PanelStyle night = new() { Fill = Color.FromHex("#07060C").WithAlpha(0.86f) };

    readonly List<PrizeLantern> lanterns = [];
    GachaTemplate gacha = null!;
    Rect lanternArea = null!;
    Label txHint = null!;
    StackLayout buttons = null!;
    /// <summary>
    /// Lanterns before this index are open, and the one at this index is the next to open. When it
    /// equals the number of lanterns, the reveal is over.
    /// </summary>
    int openedCount;

    public void Show(GachaRewardList prizes)
    {
        // An unknown template or an empty list leaves the dialog as it was. Past this point there
        // is at least one lantern, so the reveal can always reach Finish.
        if (ScriptObjectManager.GetInstance().GetGachaTemplate(prizes.GachaIndex) is not { } drawn || prizes.GachaRewardItemValues.Count == 0)
            return;
        gacha = drawn;
        ReplaceLanterns(prizes.GachaRewardItemValues);
        Show();
        openedCount = 0;
        txHint.Node.Active = true;
        buttons.Node.Active = false;
        Later(LongPauseSeconds, OpenNext, this);
    }

    /// <summary>Opens all lanterns if some are still closed, so that the player sees every prize. Otherwise closes the dialog.</summary>
    public override void Back()
    {
        if (openedCount < lanterns.Count)
            OpenAll();
        else
            Hide();
    }

    void OpenNext()
    {
        // The timer may fire after the dialog was closed or after a tap has opened everything. The
        // chain then ends here, without a second Finish.
        if (!IsShown || openedCount >= lanterns.Count)
            return;
        Open(lanterns[openedCount++]);
        // The pause depends on the lantern that comes next, so an S is announced by a longer wait.
        // For the tiers B, B, S the lanterns open 0.7, 0.85 and 1.55 seconds after the start.
        if (openedCount == lanterns.Count)
            Finish();
        else
            Later(lanterns[openedCount].Tier == DrawTier.S ? LongPauseSeconds : PauseSeconds, OpenNext, this);
    }

    void OpenAll()
    {
        // The layer still takes taps when all lanterns are open. Without this check, each such tap
        // would run Finish again.
        if (openedCount >= lanterns.Count)
            return;
        while (openedCount < lanterns.Count)
            Open(lanterns[openedCount++]);
        Finish();
    }

    static void Open(PrizeLantern lantern)
    {
        lantern.Open();
        if (lantern.Tier == DrawTier.B)
            AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
        else
            AudioManager.GetInstance().PlayOnce(SoundLibrary.Find("shine"));
    }

    void Finish()
    {
        txHint.Node.Active = false;
        // The buttons follow only after a delay, so quick taps meant for the lanterns don't land
        // on a button that starts another draw.
        Later(TimeToRead, () => buttons.Node.Active = true, this);
    }

    /// <summary>Replaces the lanterns. A single prize hangs in the middle and is larger; several are spread over up to three strings.</summary>
    void ReplaceLanterns(IReadOnlyList<GachaRewardItemValue> prizes)
    {
        // Loops over a copy, so that destroying children can't disturb the enumeration.
        foreach (var child in lanternArea.Node.Children.ToArray())
            child.Destroy();
        lanterns.Clear();
        // A third of the prizes, rounded up so that three strings have room for all: 11 prizes
        // give 4 per string, which are filled as 4, 4 and 3.
        var third = (prizes.Count + 2) / 3;
        // Strings are filled from the top. Four prizes hang as 3 and 1, and the third string is
        // still drawn, but empty.
        var lanternCounts = prizes.Count == 1 ? [1] : prizes.Count <= lanternsPerString.Sum() ? lanternsPerString : [third, third, third];
        var next = 0;
        for (var stringIndex = 0; stringIndex < lanternCounts.Length; stringIndex++)
        {
            var height = prizes.Count == 1 ? 0.72f : 0.9f - 0.27f * stringIndex;
            var garland = Layer().Stretch().Node.AddComponent<Garland>();
            garland.Node.SetParent(lanternArea);
            garland.RelativeHeight = height;
            for (var i = 0; i < lanternCounts[stringIndex] && next < prizes.Count; i++, next++)
            {
                // Takes the middle of the lantern's equal share of the string, then squeezes it
                // into the range from 0.07 to 0.93 to keep clear of the edges. Three lanterns hang
                // at about 0.21, 0.5 and 0.79, a single one at 0.5.
                var x = (i + 0.5f) / lanternCounts[stringIndex] * 0.86f + 0.07f;
                var lantern = new PrizeLantern(gacha, prizes[next], prizes.Count == 1 ? SingleLanternSize : LanternSize);
                // The same parabola as in Garland.At, so the cord starts on the string: 60 below
                // the ends in the middle, about 40 at x = 0.21. Change both together, or the
                // lanterns come off their strings.
                var sag = 4 * StringSag * x * (1 - x);
                lantern.Node.Rect!.AnchorMin = lantern.Node.Rect.AnchorMax = new Vector2(x, height);
                lantern.Node.Rect.Position = new Vector2(0, -sag);
                lantern.Node.SetParent(lanternArea);
                lanterns.Add(lantern);
            }
        }
    }

    /// <summary>
    /// Draws without asking for confirmation, unlike the buttons of GachaDialog. The answer from
    /// the server opens this dialog again with the new prizes.
    /// </summary>
    void DrawAgain(int count)
    {
        Hide();
        GachaManager.Draw(gacha, count);
    }

    protected override Node Build() => Layer(
        GachaDialog.Background(),
        Pressable(Layer().Background(night).Stretch(), OpenAll),
        lanternArea = Layer().Stretch(new Insets(0, 90, 0, 330)),
        Column(
            Row(GachaDialog.GemDisplay()).Aligned(Align.Center, Align.Center),
            Spacer(),
            txHint = Muted("点一下,全部打开").Centered(),
            buttons = Column(
                Muted("都放进了奖品箱").Centered(),
                Row(GachaDialog.DrawButton(Text("再抽 1 次"), 1, isMain: false, () => DrawAgain(1)),
                    GachaDialog.DrawButton(Text("再抽 10 次"), 10, isMain: false, () => DrawAgain(10))),
                PrimaryButton("确定", Hide))).Padding(Theme.Margin).Stretch()).Stretch().Clipped();

    /// <summary>A string that sags between the left and the right edge of the dialog.</summary>
    sealed class Garland : Graphic
    {
        const int Segments = 24;

        /// <summary>Height at which the string begins and ends; 0 = lower edge, 1 = upper edge.</summary>
        public float RelativeHeight { get; set; }

        protected override bool IsSharp => false;

        protected override void Fill(Mesh mesh, Atlas atlas)
        {
            var rect = Node.Rect!;
            var solid = atlas.Solid;
            var color = Mesh.Pack(Theme.Gold.WithAlpha(0.7f));
            for (var i = 0; i < Segments; i++)
            {
                var (from, to) = (At(i / (float)Segments), At((i + 1) / (float)Segments));
                // Each segment is a quad that is raised straight up by the string's width. All
                // corners use one point of the solid sprite, so only the colour shows.
                mesh.Add(solid.Page, Corner(from, 0), Corner(from, StringWidth), Corner(to, StringWidth), Corner(to, 0));
            }

            // The sag is 0 at x = 0 and x = 1 and reaches StringSag at x = 0.5.
            Vector2 At(float x) => rect.Min + new Vector2(x * rect.Size.X, RelativeHeight * rect.Size.Y - 4 * StringSag * x * (1 - x));
            Vertex Corner(Vector2 point, float up) => new() { Position = new Vector3(point.X, point.Y + up, 0), Color = color, Uv = solid.UvMin };
        }
    }

    /// <summary>One prize, shown as a lantern of its tier until it is opened.</summary>
    sealed class PrizeLantern
    {
        const float CordLength = 70;

        readonly Rect closed;
        readonly Rect open;

        public PrizeLantern(GachaTemplate gacha, GachaRewardItemValue prize, float size)
        {
            Tier = GachaManager.TierOf(gacha, prize);
            // The item is null if the shipped data doesn't know the prize. The lantern then opens
            // to a slot without an icon and an empty name, but still shows the number.
            var (color, item) = (Tier.Color(), DataTemplate.Shipped.FindItem(prize.ItemIndex, prize.ItemType));
            var slot = ItemSlot(size * 0.9f);
            slot.Show(item is null ? null : Icons.Get(item.sprite), color, item?.spriteColor ?? default);
            slot.Count.Text = $"{prize.ItemNumber}";
            slot.IsBound = prize.IsBound;
            slot.DescribeOnTap(item);
            var name = Text(item?.name ?? "", 24).Bold().Centered().Outlined().Width(Math.Max(NameWidth, size));
            open = Column(slot, name).Spacing(4).Aligned(Align.Start, Align.Center).Pin(0.5f, 1, 0, -CordLength).Hidden().Node.Rect!;
            closed = Layer(Icon(Tier.Icon(), size, Color.Lerp(color, Color.White, 0.35f)).Pin(0.5f, 0.5f)).Size(size, size).Pin(0.5f, 1, 0, -CordLength + 6);
            var glow = Layer().Size(0, 0).Pin(0.5f, 1, 0, -CordLength - size / 2).Node.AddComponent<LightView>();
            (glow.Radius, glow.Color, glow.Intensity) = (size * (Tier == DrawTier.B ? 0.9f : 1.4f), color, Tier == DrawTier.B ? 0.4f : 0.7f);
            // The node has no size of its own: its position is the point on the string, and the
            // parts are pinned relative to it. This lets ReplaceLanterns place lanterns of either
            // size in the same way.
            Node = Layer(glow, Layer().Size(StringWidth, CordLength).Background(new PanelStyle { Fill = Theme.Gold.WithAlpha(0.7f) }).Pin(0.5f, 1),
                closed, open).Size(0, 0);
        }

        public Node Node { get; }
        public DrawTier Tier { get; }

        public void Open()
        {
            closed.Node.Active = false;
            open.Node.Active = true;
            // Grows from 0.6 to full size while fading in; at t = 0.5 the scale is 0.8 and the
            // opacity one half.
            open.Tween(0.25f, t => open.Node.Pose = Pose.Rest with { Scale = new Vector2(0.6f + 0.4f * t), Tint = Color.White.WithAlpha(t) }, Ease.Out);
        }
    }
}
