using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class JobSkinInfo
{
    /// <summary>0 is the job's own look.</summary>
    public IntValue index;
    [Short("name"), Shown] public string skinName = "";
    [Picture] public string icon = "";
    [Picture] public string illustration = "";
    [Short("look")] public CombatModuleTemplate combatModuleTemplate = new();
    public IntValue price;
    public bool itemUnlock;
    public bool hide;
    [Short("stat")] public List<EquipmentMainState> combatState = [];

    public string GetSkinName() => LanguageManager.GetInstance().GetWord(skinName);
}
