/*
 * Plays a live fight in waves under the game's panel, and lets derived scenes open one more view
 * near the end. Open registers the local hero, builds the battleground, hands the fight to a
 * Director that drives it in each fixed step, then adds CombatShow and shows the panel. Derived
 * scenes call base.Open first, because what they schedule works on the fight and the views it sets
 * up. Their delays are measured against the 14 seconds of the scene.
 */
using Lantern.Engine.Timing;
using Lantern.Gallery.Fights;
using Lantern.Gallery.Scenes.Account;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Lantern.Game.Data.Enums;
using Lantern.Game.Hud;
using Lantern.Game.Look.Scenery;
using Lantern.Game.Net;
using Lantern.Game.Role;

namespace Lantern.Gallery.Scenes.Hud;

/// <summary>A party fights, and everything around the stage follows.</summary>
public class Adventure : AccountScene
{
    public override float Seconds => 14;

    protected override void Open()
    {
        var hero = Role(1, "青松", 14, 25, 19).StateData;
        (hero.Exp, hero.SoulExp) = (72_480, 3_205);
        // Experience is set before this call, so LocalRoleState.Of already reads it. The state and
        // the id below have to belong to the same hero.
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(hero));
        SyncUtils.GetInstance().SetRoleId(hero.Id);
        var place = Shipped.World.mapNodeTemplates.Named("鬼火塘");
        var scene = App.Current.Scene;
        scene.Add(Battleground.Of(place.mapModuleTemplate.sky, place.mapModuleTemplate.ground, place.mapModuleTemplate.scenery));
        scene.Attach(new Director(new WaveFight(3, place.spawnDetail.turnValues, ("守护者", 14), ("游侠", 12), ("炎术士", 12), ("精灵牧师", 12))));
        scene.Add(CombatShow.GetInstance());
        View<InGamePanel>().Show();
        Press(View<InGamePanel>().Node, "chevron-down");
        // With 14 seconds this runs at 13.5, which leaves the three gains half a second on the
        // screen before the scene's time is over.
        Later(Seconds - 0.5f, static () =>
        {
            foreach (var (number, what) in new[] { ("+24", ObtainType.Exp), ("+12", ObtainType.SpriteStone), ("+3", ObtainType.SoulExp) })
                ObtainDialog.GetInstance().Create(number, null, what);
        });
    }

    /// <summary>The button with that sign.</summary>
    static void Press(Node node, string icon)
    {
        // The walk is depth first and doesn't stop at a match, so each node with the icon gets its
        // click. A matching image outside a button would throw here.
        if (node.GetComponent<Image>()?.Sprite == Icons.Get(icon))
            node.GetComponentInParent<Button>()!.Click();
        foreach (var child in node.Children)
            Press(child, icon);
    }

    sealed class Director(WaveFight fight) : Component, IFixedStep
    {
        public StepPhase Phase => StepPhase.Think;

        public void FixedStep() => fight.Direct();
    }
}

/// <summary>A boss has just come.</summary>
public sealed class BossFight : Adventure
{
    protected override void Open()
    {
        base.Open();
        Later(13, () =>
        {
            // First throws if no monster template has the flag, so the scene depends on at least
            // one in the shipped data.
            var monster = Shipped.World.monsterTemplates.First(static monster => monster.isBossHpBar);
            var state = new CombatState { combatTag = CombatTag.Mob, level = monster.level.Value, states = monster.GetMonsterState() };
            var boss = CombatSpawner.GetInstance().SpawnCombat(monster.combatModuleTemplate, state, [], new(6, 0), monster.attackDamageElementType);
            boss.SetCombatName(monster.GetName());
            CommonBossStateDialog.GetInstance().AddBossCombat(monster, boss);
        });
    }
}

public sealed class DamageDetails : Adventure
{
    protected override void Open()
    {
        base.Open();
        Later(13, () => DamageDetailDialog.GetInstance().ShowTarget(3));
    }
}

public sealed class BuffList : Adventure
{
    protected override void Open()
    {
        base.Open();
        Later(13.5f, () => BuffListDialog.GetInstance().Show(BuffShowType.BattleBuffExpand));
    }
}
