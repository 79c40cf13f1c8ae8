using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Market;

/// <summary>A gacha (a draw of random prizes), and the number of draws since its latest S prize. S is the rarest tier.</summary>
public sealed record DrawState(GachaTemplate Gacha, int DrawsSinceS)
{
    /// <summary>Number of draws until an S prize is guaranteed.</summary>
    public int DrawsUntilS => Gacha.protectCountS.Value - DrawsSinceS;
}

/// <summary>Holds the state of the prize draws, the stored prizes, and the player's crystals, a currency that is earned by drawing.</summary>
public sealed class GachaManager : Singleton<GachaManager>, IStartsWithGame
{
    /// <summary>Index of the gacha template that the game uses.</summary>
    public const int ActiveGacha = 2;

    public readonly Watched<DrawState?> state = RoleInGame.Value<DrawState?>(null);

    /// <summary>Number of prizes in the storage.</summary>
    public readonly Watched<int> storedCount = RoleInGame.Value(0);

    public readonly WatchedList<GachaRewardItemValue> storage = RoleInGame.List<GachaRewardItemValue>();
    public readonly Watched<int> crystals = RoleInGame.Value(0);

    /// <summary>Asks the player to confirm the price, then draws.</summary>
    public static void AskToDraw(GachaTemplate gacha, int count) =>
        Ask(() => $"即将购买 [秘宝x{count}]\n<color=#849BE4>价格:{(long)gacha.drawUnitPrice.Value * count:N0}<sprite=23></color>", () => Draw(gacha, count));

    public static void Draw(GachaTemplate gacha, int count)
    {
        Request(count > 1 ? Messages.GachaTenDraws : Messages.GachaDraw, gacha.index.Value);
        // Even if the answer to the draw gets lost with the connection, the state shows that there is a new prize.
        Request(Messages.Gacha, gacha.index.Value);
    }

    public static DrawTier TierOf(GachaTemplate gacha, GachaRewardItemValue prize)
    {
        return Contains(gacha.gachaRewardItemsS) ? DrawTier.S : Contains(gacha.gachaRewardItemsA) ? DrawTier.A : DrawTier.B;

        bool Contains(List<EditorGachaRewardItem> prizes) => prizes.Exists(entry =>
            (entry.itemTemplate.index.Value, (int)entry.itemTemplate.itemType, entry.number.Value) == (prize.ItemIndex, prize.ItemType, prize.ItemNumber));
    }

    /// <summary>Returns a note on what the player gets for giving up a prize. Empty if it can't be given up.</summary>
    public static string GiveUpNote(GachaTemplate? gacha, ItemTemplate item, bool isBound) =>
        gacha?.gachaGiveUpItems.Find(entry => entry.giveUpItemTemplate == item && entry.giveUpItemIsBound == isBound) is { } reward
            ? $"<color=#6779B2>[{Word("放弃获得")}{Colon}{reward.returnItemTemplate.GetName()}{Space}x{reward.returnItemNumber}]</color>"
            : "";

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Gacha, Refresh);
        messages.On(Messages.GachaDraw, ShowPrizes);
        messages.On(Messages.GachaTenDraws, ShowPrizes);
        messages.On(Messages.GachaStorage, prizes => storage.Reset(prizes.GachaRewardItemValues.OrderBy(static prize => (prize.ItemType, prize.ItemIndex))));
        messages.On(Messages.GachaShop, shop => { if (shop.Values is [_, var owned]) crystals.Value = owned; });
    }

    /// <summary>Shows the prizes, unless the role has left the game. The server has already put them into the storage.</summary>
    static void ShowPrizes(GachaRewardList prizes)
    {
        if (!RoleInGame.GetInstance().IsBackInRoleList)
            View<GachaRewardDialog>().Show(prizes);
    }

    void Refresh(Int32Array2Data data)
    {
        if (data.Values is [var index, var sinceS, var count] && ScriptObjectManager.GetInstance().GetGachaTemplate(index) is { } gacha)
            (state.Value, storedCount.Value) = (new DrawState(gacha, sinceS), count);
    }
}
