using Proto;

namespace Lantern.Game.Equipment;

/// <summary>Sends the requests for reforging. The answers open the dialog, or update it if it already shows the piece.</summary>
public sealed class ReforgeManager : Singleton<ReforgeManager>, IStartsWithGame
{
    /// <summary>Id of the piece whose dialog opens when the answer arrives; 0 = none.</summary>
    long idToOpen;

    public static void Open(long id, bool isWorn)
    {
        GetInstance().idToOpen = id;
        RequestState(id, isWorn);
    }

    /// <summary>Requests the state of a piece, to update the dialog that shows it.</summary>
    public static void RequestState(long id, bool isWorn) => Request(isWorn ? Messages.ReforgeWorn : Messages.Reforge, new Int64Data { Value = id });

    /// <summary>Rolls new stats. This costs reforging stones, and gems for the stones that the role lacks.</summary>
    public static void Roll(long id, bool isWorn, bool hasStones) => Request((isWorn, hasStones) switch
    {
        (true, true) => Messages.ReforgeRollWorn,
        (true, false) => Messages.ReforgeGemRollWorn,
        (false, true) => Messages.ReforgeRoll,
        _ => Messages.ReforgeGemRoll,
    }, id);

    /// <summary>Replaces the current stats of the piece with the new ones.</summary>
    public static void Adopt(long id, bool isWorn) => Request(isWorn ? Messages.ReforgeAdoptionWorn : Messages.ReforgeAdoption, id);

    public static void Bind(long id, bool isWorn) => Request(isWorn ? Messages.ReforgeBindingWorn : Messages.ReforgeBinding, id);

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.Reforge, state => OnState(state, false));
        ServerMsgManager.GetInstance().On(Messages.ReforgeWorn, state => OnState(state, true));
        PanelManager.GetInstance().ClosingAllViews += () => idToOpen = 0;
    }

    /// <summary>Handles the state of a piece. Ignores it unless the dialog shows this piece, or is to open for it.</summary>
    void OnState(EquipmentResetData state, bool isWorn)
    {
        var id = state.EquipmentData?.Id ?? 0;
        if (id == idToOpen)
            idToOpen = 0;
        else if (!View<ReforgeDialog>().Shows(id))
            return;
        View<ReforgeDialog>().Show(state, isWorn);
    }
}
