using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class JobSkinInfo
{
    /// <summary>0 is the job's own look.</summary>
    public IntValue index;
    [Short("name")] public string skinName = "";
    public string icon = "";
    public string illustration = "";
    [Short("look")] public CombatModuleTemplate combatModuleTemplate = new();
    public IntValue price;
    public bool itemUnlock;
    public bool hide;
    [Short("stat")] public List<EquipmentMainState> combatState = [];

    public string GetSkinName() => LanguageManager.GetInstance().GetWord(skinName);
}
