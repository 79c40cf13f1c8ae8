/*
 * Shows the game's screen by feeding it the messages a server would send, instead of building the
 * fight by hand. Open makes a party, registers its first member as the local hero, then receives
 * the joined map, the team and the inventory before it opens the panel. Derived scenes change
 * Place, or call base.Open and schedule one more step with Later. Those delays count back from
 * PictureSeconds, so they move along when the picture time changes.
 */
using Lantern.Gallery.Fights;
using Lantern.Gallery.Scenes.Account;
using Lantern.Gallery.Scenes.Social;
using Lantern.Game.Combat;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data.Enums;
using Proto;

namespace Lantern.Gallery.Scenes.Hud;

/// <summary>The screen of the game during a fight of a party. Also the base class of other scenes with this screen.</summary>
public class InGame : GameScene
{
    const int Level = 16;

    public override float PictureSeconds => 12;

    public override bool IsAlsoBroad => true;

    /// <summary>
    /// Has to be the name of a map node in the shipped data, because MapOf looks it up there and
    /// takes the map index and the monsters from it.
    /// </summary>
    protected virtual string Place => "鬼火塘";

    protected override void Open()
    {
        // Ids follow the order of the list, from 1 to 4. ToList creates the members once, so the
        // state changed below is the one that goes into the team message.
        var party = new[] { ("青松", "守护者"), ("小满", "游侠"), ("墨言", "炎术士"),
            ("月白", "精灵牧师") }.Select(static (hero, index) => Member(index + 1, hero.Item1, hero.Item2)).ToList();
        // Refers to the state inside the first member rather than to a separate hero. The
        // experience set here therefore reaches both the local role and the party sent with
        // JoinGame, and must be set before either is used.
        var own = party[0].StateData;
        (own.Exp, own.SoulExp) = (2_480, 3_205);
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(own));
        SyncUtils.GetInstance().SetRoleId(own.Id);
        Receive(Messages.JoinGame,
            new RoleJoinGameData { MapData = MapOf(Place), TeamData = new TeamData { LeaderId = own.Id, TeamMemberValues = { party } } });
        // The party's ids 1 to 4 alternate with one value each. A member added to or removed from
        // the party needs the same change here.
        Receive(Messages.TeamMemberStatus, new Int64Array2Data { Values = { 1, -1, 2, -1, 3, 0, 4, 1 } });
        Receive(Messages.Inventory, new RoleInventoryData { Id = 1, SpriteStones = 128_450, Gem = 1260 });
        SpawnUtil.GetInstance().SetAutoUpload(true);
        Open<InGamePanel>();
        Chats.ReceiveTalk();
        DamageMeter.GetInstance().Toggle();
        // At 12 seconds for the picture this runs at 11.5, late enough for the gains to be still
        // visible in it.
        Later(PictureSeconds - 0.5f, static () =>
        {
            foreach (var (number, type) in new[] { ("+24", ObtainType.Exp), ("+12", ObtainType.SpriteStone), ("+3", ObtainType.SoulExp) })
                ObtainDialog.GetInstance().Create(number, null, type);
            RequestTextDialog.GetInstance().Hide();
        });
    }

    /// <summary>
    /// Builds the whole team entry of one hero from shipped data: the job gives index and skills,
    /// Heroes.Create gives the equipment. An unknown job name fails at the lookup, before anything
    /// is built.
    /// </summary>
    protected static TeamMemberValue Member(long id, string name, string jobName, int level = Level)
    {
        var job = Shipped.Data.jobTemplates.Named(jobName);
        var member = new TeamMemberValue { StateData = Role(id, name, job.index.Value, level, level).StateData, SkillData = new(), RoleEquipmentData = new() };
        (member.StateData.Constitution, member.StateData.Mana) = (40, 10);
        member.StateData.Strength = member.StateData.Dexterity = member.StateData.Intelligence = 60;
        // The key of a skill is compared with the hero's level. At level 16 a skill with key 16 is
        // included and one with key 17 is left out; those included all start at level 1.
        foreach (var skill in job.skillTemplates.Where(skill => skill.key.Value <= level))
            member.SkillData.RoleSkillValues.Add(new RoleSkillValue { SkillIndex = skill.value.index.Value, SkillUnlockLevel = 1, SkillLearnLevel = 1 });
        // Only the type and the item index are taken from the created pieces, so their other
        // properties don't reach the team message.
        foreach (var piece in Heroes.Create(Shipped.Data, id, jobName, level).encryptionRoleEquipmentData.encryptionRoleEquipmentValues)
            member.RoleEquipmentData.EquipmentValue.Add(new RoleEquipmentValue
            {
                EquipmentType = piece.equipmentType, EquipmentData = new ItemData { ItemIndex = piece.encryptionItemData.ItemIndex }
            });
        return member;
    }

    /// <summary>Returns the state of a place, with the monsters of all its turns at once.</summary>
    static RoleMapData MapOf(string name)
    {
        var place = Shipped.Data.mapNodeTemplates.Named(name);
        var map = new RoleMapData { MapIndex = place.index.Value };
        // SelectMany joins the turns into one sequence without merging equal monsters. A monster
        // with 2 in one turn and 3 in another gives two entries, 2 and 3, not one of 5.
        foreach (var mob in place.spawnDetail.turnValues.SelectMany(static turn => turn.mobInfoValues))
            map.MobDamages.Add(new MobDamage { MobIndex = mob.monsterTemplate.index.Value, MobLeftNum = mob.spawnNum.Value });
        return map;
    }
}

/// <summary>The screen of the game at a place where it is always night.</summary>
public sealed class InGameByNight : InGame
{
    protected override string Place => "月光溪";
}

/// <summary>A boss that has just appeared.</summary>
public sealed class BossFight : InGame
{
    protected override void Open()
    {
        base.Open();
        // Runs at second 10 of 12, so the boss has two seconds to take its place before the
        // picture. The spawned combat is then passed to the dialog together with its template, so
        // both describe the same monster.
        Later(PictureSeconds - 2, () =>
        {
            var monster = Shipped.Data.monsterTemplates.First(static monster => monster.isBossHpBar);
            var state = new CombatState { combatTag = CombatTag.Mob, level = monster.level.Value, states = monster.GetMonsterState() };
            var boss = CombatSpawner.GetInstance().SpawnCombat(monster.combatModuleTemplate, state, [], new(6, 0), monster.attackDamageElementType);
            boss.SetCombatName(monster.GetName());
            CommonBossStateDialog.GetInstance().AddBossCombat(monster, boss);
        });
    }
}

/// <summary>A party in which some heroes are defeated.</summary>
public sealed class DefeatedHeroes : InGame
{
    protected override void Open()
    {
        base.Open();
        Later(PictureSeconds - 1, static () =>
        {
            // ToList fixes the two heroes before the first is destroyed, so the loop doesn't
            // depend on the team's list staying unchanged meanwhile. A member without a combat
            // module is skipped.
            foreach (var member in TeamManager.GetInstance().members.Take(2).ToList())
                member.combatModule?.GetCombat().Destroy();
        });
    }
}

public sealed class DamageDetails : InGame
{
    protected override void Open()
    {
        base.Open();
        Later(PictureSeconds - 1, () => DamageDetailDialog.GetInstance().ShowTarget(3));
    }
}

/// <summary>The detailed state of the player's hero during a fight.</summary>
public sealed class FighterNumbers : InGame
{
    protected override void Open()
    {
        base.Open();
        // The module is fetched inside the delayed step, not in Open, because the hero's fighter
        // has to exist by then.
        Later(PictureSeconds - 1, static () => UiShowPlayerState.GetInstance().BindPlayer(PlayerRoleUtil.GetInstance().GetCombatModule()!));
    }
}

public sealed class BuffList : InGame
{
    protected override void Open()
    {
        base.Open();
        Later(PictureSeconds - 0.5f, () => BuffListDialog.GetInstance().Show(BuffShowType.BattleBuffExpand));
    }
}

/// <summary>An invitation to another party.</summary>
public sealed class Invited : InGame
{
    protected override void Open()
    {
        base.Open();
        Later(PictureSeconds - 0.5f, static () => Receive(Messages.TeamInvitation, new TeamInviteData { InviteRoleName = "白露" }));
    }
}

/// <summary>The bag during a fight. In a wide window, the fight is visible beside it.</summary>
public sealed class BagInGame : InGame
{
    protected override void Open()
    {
        base.Open();
        Later(PictureSeconds - 0.5f, Open<InventoryPanel>);
    }
}

/// <summary>The world map during a fight. It fills the whole window.</summary>
public sealed class MapInGame : InGame
{
    protected override void Open()
    {
        base.Open();
        Later(PictureSeconds - 0.5f, Open<WorldMapPanel>);
    }
}

/// <summary>The open menu. All its buttons have to fit, even where there is little room.</summary>
public sealed class MenuInGame : InGame
{
    protected override void Open()
    {
        base.Open();
        Later(PictureSeconds - 1, static () =>
        {
            // The click needs the panel's finished tree, hence the delay. If no label carries the
            // text, the result is null and the call throws.
            FindMenuButton(View<InGamePanel>().Node)!.Click();

            // Searches depth first and lazily, so it ends at the first label that lies in a
            // button; a matching label outside any button gives null and the search goes on.
            // Comparing with Word instead of the plain name keeps it working when the panel shows
            // a translation.
            static Button? FindMenuButton(Node node) => node.GetComponent<Label>()?.Text == Word("更多") ? node.GetComponentInParent<Button>()
                : node.Children.Select(FindMenuButton).FirstOrDefault(static found => found is not null);
        });
    }
}
