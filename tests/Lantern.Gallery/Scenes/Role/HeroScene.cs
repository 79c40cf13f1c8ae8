/*
 * Sets up a complete hero and leaves the view to the derived scenes. Open builds the role for the
 * job that Job names, makes it the current one, sends its inventory and skills, and calls OpenView
 * last. Scenes may therefore open panels or ask Skill for a learned skill in OpenView, but not
 * earlier.
 */
using Lantern.Gallery.Scenes.Account;
using Lantern.Game.Role;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Skills;
using Proto;

namespace Lantern.Gallery.Scenes.Role;

/// <summary>Base class of scenes with the player's own hero, at level 42 and with some skills.</summary>
public abstract class HeroScene : GameScene
{
    /// <summary>
    /// Must name a job template with at least one skill for each index that a scene asks for.
    /// </summary>
    protected virtual string Job => "战士";

    protected override void Open()
    {
        var job = Shipped.Data.jobTemplates.Named(Job);
        var hero = Role(1000021, "青松", job.index.Value, 42, 45);
        (hero.StateData.Strength, hero.StateData.Constitution, hero.StateData.SoulExp, hero.StateData.AttackPower) = (36, 4, 1_480_000, 1_040);
        (hero.StateData.ArtifactIndex, hero.StateData.ArtifactRowIndex, hero.StateData.ArtifactRowLevel) =
            (Shipped.Data.artifactTemplates.Named("走马灯").index.Value, 1, 3);
        // The hero is put into the role list and made the current role before the messages about
        // its belongings arrive.
        RoleManager.GetInstance().RefreshRoleList(new RoleList { RoleSlot = 4, Roles = { hero } });
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(hero.StateData));
        Receive(Messages.Inventory, new RoleInventoryData { Id = 1000021, SpriteStones = 820_450, Gem = 7_260, ItemSlot = 50 });
        // Learned gives the seven skills falling levels: unlock levels 4, 4, 3, 3, 2, 2, 1 and
        // learned levels 4, 4, 2, 2, 1, 1, 0. The first is also advanced to 3, and the fifth is
        // disabled.
        Receive(Messages.RoleSkills, new RoleSkillData { RoleSkillValues = { job.skillTemplates.Take(7).Select(Learned) } });
        OpenView();
    }

    protected abstract void OpenView();

    /// <summary>
    /// Finds the player's skill by its position in the job's list. Just the positions 0 to 6 are
    /// learned.
    /// </summary>
    protected LocalRoleSkillValue Skill(int index) =>
        RoleSkillManager.GetInstance().GetLocalRoleSkillValue()[Shipped.Data.jobTemplates.Named(Job).skillTemplates[index].value.index.Value];

    /// <summary>Returns a learned skill. The first skills have the highest levels.</summary>
    static RoleSkillValue Learned(KeyValue<IntValue, SkillTemplate> skill, int index) => new()
    {
        SkillId = index + 1,
        SkillIndex = skill.value.index.Value,
        SkillUnlockLevel = Math.Max(1, 4 - index / 2),
        SkillLearnLevel = index < 2 ? 4 : Math.Max(0, 3 - index / 2),
        SkillAdvanceLevel = index == 0 ? 3 : 0,
        SkillDisable = index == 4,
    };
}

public sealed class HeroState : HeroScene
{
    protected override void OpenView()
    {
        Open<RoleStatePanel>();
        // Adds the points after the panel has opened, as if the player had raised strength by 3.
        View<RoleStatePanel>().OnAddState(StateType.Strength, 3);
    }
}

public sealed class HeroSkills : HeroScene
{
    protected override void OpenView() => Open<RoleSkillPanel>();
}

/// <summary>A skill that has reached its top level and is now being advanced.</summary>
public sealed class SkillAtTop : HeroScene
{
    protected override void OpenView() => SkillDetailDialog.GetInstance().Show(Skill(0));
}

public sealed class SkillToRaise : HeroScene
{
    /// <summary>
    /// The fourth skill has unlock level 3 but learned level 2, so there is a level left to gain.
    /// </summary>
    protected override void OpenView() => SkillDetailDialog.GetInstance().Show(Skill(3));
}

public sealed class SkillIntroduction : HeroScene
{
    protected override string Job => "巫师";

    /// <summary>
    /// Takes the template straight from the job, so the skill needn't be learned.
    /// </summary>
    protected override void OpenView() => SkillIntroDialog.GetInstance().Show(Shipped.Data.jobTemplates.Named(Job).skillTemplates[3].value, 2);
}

public sealed class Renaming : HeroScene
{
    protected override void OpenView() => Open<ChangeNameDialog>();
}
