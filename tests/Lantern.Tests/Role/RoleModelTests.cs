/*
 * Checks two ways in which role data from the server reaches fights: the conversion of team
 * members, and the server-wide buffs that change the stats of a hero. Messages are delivered
 * directly with Receive, and the helpers at the end build the smallest data that the client
 * accepts.
 */
using Lantern.Game.Combat;
using Lantern.Game.Role;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Proto;

namespace Lantern.Tests.Role;

/// <summary>Tests how the client converts role data from the server for fights.</summary>
public sealed class RoleModelTests : HeadlessApp
{
    [Fact]
    public void Team_member_is_converted_completely_or_rejected()
    {
        var member = Member();
        var record = EncryptionUtils.GetInstance().EncryptionTeamMemberValue(member);
        Assert.Same(member, record.origin);
        // Member sets no artifact data, and yet the conversion succeeds with a hunter value of 0.
        // That part is optional, unlike those removed below.
        Assert.Equal((7, 3, 0), (record.encryptionRoleStateData.id, record.encryptionRoleSkillData.roleSkillValues[0].skillLearnLevel,
            record.encryptionRoleArtifactData.hunterValue));
        Assert.Same(member.RoleEquipmentData.EquipmentValue[0].EquipmentData,
            record.encryptionRoleEquipmentData.encryptionRoleEquipmentValues[0].encryptionItemData.origin);

        // Each function removes one required part. One incomplete member is enough to reject the
        // team, even next to a complete one.
        foreach (var removeData in (Action<TeamMemberValue>[])[m => m.StateData = null, m => m.SkillData = null, m => m.RoleEquipmentData = null,
            m => m.RoleEquipmentData.EquipmentValue[0].EquipmentData = null])
        {
            var broken = Member();
            removeData(broken);
            Assert.Throws<FormatException>(() => EncryptionUtils.GetInstance().EncryptionTeamData(new TeamData { TeamMemberValues = { Member(), broken } }));
        }
    }

    [Fact]
    public void Server_buffs_strengthen_the_players_side_except_in_duels()
    {
        var template = ScriptObjectManager.GetInstance().GetBuffTemplates()
            .First(static buff => buff.passives.Exists(static passive => passive.key == StateType.MaxAttack));
        var gain = template.passives.First(static passive => passive.key == StateType.MaxAttack).value.GetValue(1, 4);
        var (buffs, isDuel) = (ServerBuffManager.GetInstance(), false);
        // The battle gets a function instead of a value, so the change of isDuel further down
        // reaches it.
        CombatLogic.GetInstance().AddBattle(BattleType.PVP, () => isDuel, withoutOuterBuffs: true);
        Receive(Messages.GlobalBuffs, new BuffData { Version = 5, BuffValues = { Value(template.index.Value), Value(-3) } });
        // Of the two buffs sent, the one with index -3 is dropped. The other counts with a stack
        // of 1, although the message says 5.
        Assert.Equal(1, Assert.Single(buffs.serverCombatBuffData.Value).stack);

        var hero = Combat.CombatTest.Add(CombatTag.PlayerHero, 0, 0);
        Assert.Equal(gain, AttackAfterNewBuff());
        // An empty newer message takes the buff away from a hero who already stands in the battle,
        // and the next one brings it back.
        Receive(Messages.GlobalBuffs, new BuffData { Version = 6 });
        Assert.Equal(0, hero.GetCombatState(StateType.MaxAttack));
        Receive(Messages.GlobalBuffs, new BuffData { Version = 7, BuffValues = { Value(template.index.Value) } });
        Assert.Equal(gain, hero.GetCombatState(StateType.MaxAttack));
        isDuel = true;
        Assert.Equal(0, AttackAfterNewBuff());

        // Adds a buff without any passives, so that the stats are computed anew although no
        // message arrives. The index depends on the number of buffs, so a second call doesn't
        // repeat the first one's.
        int AttackAfterNewBuff()
        {
            hero.GetBuffMod().AddBuff(null, new() { index = 9000 + hero.GetBuffMod().GetBuffs().Count }, 1, 1, 10);
            return hero.GetCombatState(StateType.MaxAttack);
        }
    }

    static BuffValue Value(int index) => new() { BuffIndex = index, BuffLevel = 1, BuffStack = 5, BuffOverTime = 99 };

    static TeamMemberValue Member() => new()
    {
        StateData = new() { Id = 7 },
        SkillData = new() { RoleSkillValues = { new RoleSkillValue { SkillIndex = 1, SkillLearnLevel = 3 } } },
        RoleEquipmentData = new() { EquipmentValue = { new RoleEquipmentValue { EquipmentData = new ItemData { Id = 9 } } } },
    };
}
