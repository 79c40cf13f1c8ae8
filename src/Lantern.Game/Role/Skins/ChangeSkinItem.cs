/*
 * Shows a skin of a job and turns a press into a request to wear or buy it. Show fills the row
 * from a ListedSkin, and Choose later reads the same item: an owned skin is requested at once, one
 * for sale goes through AskToBuy, and a locked one that needs an item does nothing. The row
 * doesn't mark a skin as worn or owned itself; it reads that from the role and SkinManager.
 */
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;

namespace Lantern.Game.Role;

/// <summary>A skin for one of the account's roles: owned, for sale or unlocked with an item.</summary>
public sealed record ListedSkin(LocalRoleState Role, JobTemplate Job, JobSkinInfo Skin)
{
    /// <summary>
    /// Index 0 or lower counts as owned without a lookup. Other skins are looked up on each read,
    /// so a new purchase counts without a new ListedSkin.
    /// </summary>
    public bool IsOwned => Skin.index.Value <= 0 || SkinManager.GetInstance().IsUnlock(Job.index.Value, Skin.index.Value);
}

/// <summary>A skin in the list. A press puts it on if it is owned, or asks whether to buy it if it is for sale.</summary>
public sealed class ChangeSkinItem : ListRow<ListedSkin>
{
    static readonly Color wornColor = Color.FromHsv(1 / 3f, 0.8f, 0.8f);

    HeroFigure figure = null!;
    Label txName = null!;
    Label txStats = null!;
    StackLayout priceArea = null!;
    Image gemIcon = null!;
    Label txPrice = null!;

    protected override void Show(ListedSkin listed)
    {
        var skin = listed.Skin;
        // A skin with neither a price nor an item unlock gets the default name and no price area.
        var isUnlockable = skin.price.Value > 0 || skin.itemUnlock;
        figure.SetData(listed.Job.index.Value, skin.index.Value);
        txName.Text = isUnlockable ? skin.GetSkinName() : Word("默认皮肤");
        txName.Color = listed.Role.skinIndex.Value == skin.index.Value ? wornColor : Theme.Paper;
        txStats.Text = $"[{skin.GetStateString()}]";
        txStats.Node.Active = skin.combatState.Count > 0;
        priceArea.Node.Active = isUnlockable && !listed.IsOwned;
        gemIcon.Node.Active = !skin.itemUnlock;
        txPrice.Text = skin.itemUnlock ? Word("道具解锁") : $"{skin.price}";
    }

    void Choose()
    {
        var (job, skin) = (Item.Job.index.Value, Item.Skin.index.Value);
        if (Item.IsOwned)
        {
            // The job comes before the skin, the same order in which SkinManager reads a skin
            // change.
            Request(Messages.SkinChange, new() { Int64Values = { Item.Role.id.Value }, Int32Values = { job, skin } });
            View<ChangeSkinDialog>().Hide();
        }
        else if (!Item.Skin.itemUnlock)
            AskToBuy(job, skin);
    }

    void AskToBuy(int job, int skin)
    {
        // Kept in a local, so that the question and the purchase stay with the pressed skin even
        // if the row is given another item meanwhile.
        var skinToBuy = Item.Skin;
        Ask(Question, () =>
        {
            // Decides only about the sound; the request is sent either way.
            if (new Price(ObtainType.Gem, skinToBuy.price.Value).CanPay)
                AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
            Request(Messages.SkinPurchase, new() { Values = { job, skin } });
            View<ChangeSkinDialog>().Hide();
        });

        Phrase Question() =>
            $"{Word("即将购买")} [<color=#849BE4>{skinToBuy.GetSkinName()}</color>]\n<color=#849BE4>{Word("价格")}{Colon}{skinToBuy.price.Value:N0}<sprite=23></color>";
    }

    protected override Node Build() => Button(
        Row(
            Layer((figure = Node.Create<HeroFigure>()).Stretch(new Insets(8, 12))).Size(150, 156).Background(Theme.FigureBox),
            Column(txName = Text("", 32).Bold(), txStats = Muted("", 24)).Spacing(4).GrowX(),
            priceArea = Row(gemIcon = Icon(TextIcons.Gem, 34, Theme.Gem), txPrice = Text("", 28, Theme.Gem).Bold()).Spacing(8))
            .Padding(new Insets(12, 12, Theme.Margin, 12)), Choose);
}
