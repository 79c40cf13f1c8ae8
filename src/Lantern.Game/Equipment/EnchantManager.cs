using Proto;

namespace Lantern.Game.Equipment;

/// <summary>Sends the requests for enchanting. The answers open the dialog, or update it if it already shows the piece.</summary>
public sealed class EnchantManager : Singleton<EnchantManager>, IStartsWithGame
{
    /// <summary>Id of the piece whose dialog opens when the answer arrives; 0 = none.</summary>
    long idToOpen;

    public static void Open(long id, bool isWorn)
    {
        GetInstance().idToOpen = id;
        RequestState(id, isWorn);
    }

    /// <summary>Rolls new skills. If the answer gets lost, requests the state of the piece, which includes the skills that were paid for.</summary>
    public static void Roll(long id, EnchantTemplate template, bool isWorn, Action<EquipmentEnchantData?> callback) => MixDPUtils.GetInstance().BaseRequest(
        new Int64Array2Data { Values = { id, template.index.Value } },
        isWorn ? Messages.EnchantRollWorn : Messages.EnchantRoll,
        (isOk, state) =>
        {
            callback(isOk ? state : null);
            if ((!isOk || state is null) && View<EnchantDialog>().Shows(id))
                RequestState(id, isWorn);
        });

    /// <summary>Replaces the enchanted skills of the piece with the rolled ones.</summary>
    public static void Adopt(long id, bool isWorn) => Request(isWorn ? Messages.EnchantAdoptionWorn : Messages.EnchantAdoption, id);

    public static void Bind(long id, bool isWorn) => Request(isWorn ? Messages.EnchantBindingWorn : Messages.EnchantBinding, id);

    /// <summary>Gives the piece the enchantment of the piece with the id <paramref name="materialId"/>, which is used up.</summary>
    public static void Inherit(long id, long materialId, bool isWorn) =>
        Request(isWorn ? Messages.EnchantInheritanceWorn : Messages.EnchantInheritance, new Int64Array2Data { Values = { materialId, id } });

    public static void Clear(long id, bool isWorn) => Request(isWorn ? Messages.EnchantRemovalWorn : Messages.EnchantRemoval, id);

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.Enchant, state => OnState(state, false));
        ServerMsgManager.GetInstance().On(Messages.EnchantWorn, state => OnState(state, true));
        PanelManager.GetInstance().ClosingAllViews += () => idToOpen = 0;
    }

    static void RequestState(long id, bool isWorn) => Request(isWorn ? Messages.EnchantWorn : Messages.Enchant, new Int64Data { Value = id });

    /// <summary>Handles the state of a piece. Ignores it unless the dialog shows this piece, or is to open for it.</summary>
    void OnState(EquipmentEnchantData state, bool isWorn)
    {
        var id = state.EquipmentData?.Id ?? 0;
        if (id == idToOpen)
            idToOpen = 0;
        else if (!View<EnchantDialog>().Shows(id))
            return;
        View<EnchantDialog>().Show(state, isWorn);
    }
}
