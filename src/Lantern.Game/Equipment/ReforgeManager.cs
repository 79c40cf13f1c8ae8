namespace Lantern.Game.Equipment;

/// <summary>Speaks with the server about reforging. Whatever it answers shows in the dialog.</summary>
public sealed class ReforgeManager : Singleton<ReforgeManager>, IStartsWithGame
{
    public static void Open(long id, bool isWorn) => Request(isWorn ? Messages.ReforgeWorn : Messages.Reforge, new Proto.Int64Data { Value = id });

    public static void Roll(long id, bool isWorn, bool hasStones) => Request((isWorn, hasStones) switch
    {
        (true, true) => Messages.ReforgeRollWorn,
        (true, false) => Messages.ReforgeGemRollWorn,
        (false, true) => Messages.ReforgeRoll,
        _ => Messages.ReforgeGemRoll,
    }, id);

    public static void Adopt(long id, bool isWorn) => Request(isWorn ? Messages.ReforgeAdoptionWorn : Messages.ReforgeAdoption, id);

    public static void Bind(long id, bool isWorn) => Request(isWorn ? Messages.ReforgeBindingWorn : Messages.ReforgeBinding, id);

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.Reforge, static state => View<ReforgeDialog>().Show(state, false));
        ServerMsgManager.GetInstance().On(Messages.ReforgeWorn, static state => View<ReforgeDialog>().Show(state, true));
    }
}
