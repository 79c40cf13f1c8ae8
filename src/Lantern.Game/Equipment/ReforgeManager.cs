using Proto;

namespace Lantern.Game.Equipment;

/// <summary>Speaks with the server about reforging. What it answers opens the dialog for who has asked for it, or shows there.</summary>
public sealed class ReforgeManager : Singleton<ReforgeManager>, IStartsWithGame
{
    /// <summary>The piece that the dialog shall open with.</summary>
    long wanted;

    public static void Open(long id, bool isWorn)
    {
        GetInstance().wanted = id;
        Ask(id, isWorn);
    }

    /// <summary>For who has it open: how things stand.</summary>
    public static void Ask(long id, bool isWorn) => Request(isWorn ? Messages.ReforgeWorn : Messages.Reforge, new Int64Data { Value = id });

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
        ServerMsgManager.GetInstance().On(Messages.Reforge, state => Hear(state, false));
        ServerMsgManager.GetInstance().On(Messages.ReforgeWorn, state => Hear(state, true));
        PanelManager.GetInstance().PutAway += () => wanted = 0;
    }

    /// <summary>The answer to a roll or a yes may come when the dialog has been closed, or shows another piece.</summary>
    void Hear(EquipmentResetData state, bool isWorn)
    {
        var id = state.EquipmentData?.Id ?? 0;
        if (id == wanted)
            wanted = 0;
        else if (!View<ReforgeDialog>().Shows(id))
            return;
        View<ReforgeDialog>().Show(state, isWorn);
    }
}
