using Proto;

namespace Lantern.Game.Equipment;

/// <summary>Speaks with the server about enchanting. What it answers opens the dialog for who has asked for it, or shows there.</summary>
public sealed class EnchantManager : Singleton<EnchantManager>, IStartsWithGame
{
    /// <summary>The piece that the dialog shall open with.</summary>
    long wanted;

    public static void Open(long id, bool isWorn)
    {
        GetInstance().wanted = id;
        Ask(id, isWorn);
    }

    /// <summary>An answer that got lost is asked for again: the price has been paid, and the roll waits.</summary>
    public static void Roll(long id, EnchantTemplate template, bool isWorn, Action<EquipmentEnchantData?> callback) => MixDPUtils.GetInstance().BaseRequest(
        new Int64Array2Data { Values = { id, template.index.Value } },
        isWorn ? Messages.EnchantRollWorn : Messages.EnchantRoll,
        (isOk, state) =>
        {
            callback(isOk ? state : null);
            if ((!isOk || state is null) && View<EnchantDialog>().Shows(id))
                Ask(id, isWorn);
        });

    public static void Adopt(long id, bool isWorn) => Request(isWorn ? Messages.EnchantAdoptionWorn : Messages.EnchantAdoption, id);

    public static void Bind(long id, bool isWorn) => Request(isWorn ? Messages.EnchantBindingWorn : Messages.EnchantBinding, id);

    public static void Inherit(long id, long materialId, bool isWorn) =>
        Request(isWorn ? Messages.EnchantInheritanceWorn : Messages.EnchantInheritance, new Int64Array2Data { Values = { materialId, id } });

    public static void Clear(long id, bool isWorn) => Request(isWorn ? Messages.EnchantRemovalWorn : Messages.EnchantRemoval, id);

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.Enchant, state => Hear(state, false));
        ServerMsgManager.GetInstance().On(Messages.EnchantWorn, state => Hear(state, true));
        PanelManager.GetInstance().PutAway += () => wanted = 0;
    }

    static void Ask(long id, bool isWorn) => Request(isWorn ? Messages.EnchantWorn : Messages.Enchant, new Int64Data { Value = id });

    /// <summary>The answer to a yes may come when the dialog has been closed, or shows another piece.</summary>
    void Hear(EquipmentEnchantData state, bool isWorn)
    {
        var id = state.EquipmentData?.Id ?? 0;
        if (id == wanted)
            wanted = 0;
        else if (!View<EnchantDialog>().Shows(id))
            return;
        View<EnchantDialog>().Show(state, isWorn);
    }
}
