/*
 * Describes one look of a job: its pictures, its fighter model, its price and the stats it gives,
 * with name and stats also as text for display.
 */
using Lantern.Game.Data.Loading;
using Lantern.Game.Items;

namespace Lantern.Game.Data.Skills;

public sealed class JobSkinInfo
{
    /// <summary>0 is the job's own look.</summary>
    public IntValue index;
    /// <summary>
    /// The key for GetSkinName, not the translated name.
    /// </summary>
    [Short("name"), Shown] public string skinName = "";
    [Picture] public string icon = "";
    [Picture] public string illustration = "";
    [Short("look")] public CombatModuleTemplate combatModuleTemplate = new();
    public IntValue price;
    public bool itemUnlock;
    public bool hide;
    [Short("stat")] public List<EquipmentMainState> combatState = [];

    /// <summary>
    /// Looked up at each call, so the name follows a change of language.
    /// </summary>
    public string GetSkinName() => LanguageManager.GetInstance().GetWord(skinName);

    /// <summary>The stats that wearing it gives.</summary>
    public string GetStateString() =>
        string.Join(',', combatState.Select(state => ItemUtil.GetInstance().GetStateString(state.stateType, state.fixedValue.Value)));
}
