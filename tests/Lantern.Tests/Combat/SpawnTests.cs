/*
 * Checks what CombatSpawner hands out: heroes and opponents built from team member data, actors
 * taken from the pool, and pets that come with equipment. Guardian builds equal members that
 * differ only in their skin, so differences between spawned fighters can be traced to it. An actor
 * (CombatModule) may outlive its fighter (CombatMod), and the reuse test depends on keeping the
 * two apart.
 */
using System.Numerics;
using Lantern.Gallery.Fights;
using Lantern.Game.Combat;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.Combat;

public sealed class SpawnTests : CombatTest
{
    static CombatSpawner Spawner => CombatSpawner.GetInstance();

    [Fact]
    public void Skins_are_shown_on_both_sides_but_only_raise_stats_on_the_players_side()
    {
        var plain = Spawner.SpawnHero(Guardian(skin: 0), Vector2.Zero)!;
        var own = Spawner.SpawnHero(Guardian(skin: 1), Vector2.Zero)!;
        var opponent = Spawner.SpawnEnemy(Guardian(skin: 1), 6, 1)!;

        Assert.Equal((own.Template, CombatTag.EnemyHero), (opponent.Template, opponent.GetCombat().GetTag()));
        Assert.NotEqual(plain.Template, own.Template);
        // The skin is worth 20 HP to the player's hero, while the opponent with the same skin has
        // the HP of the plain one.
        Assert.Equal((20, 0), (MaxHpOf(own) - MaxHpOf(plain), MaxHpOf(opponent) - MaxHpOf(plain)));
        Assert.InRange(Vector2.Distance(opponent.GetMovementModule().GetPosition(), new Vector2(6, 0.5f)), 0, 1);
        var unknown = Guardian(skin: 0);
        // No job has this id. The spawner must answer with null instead of throwing.
        unknown.encryptionRoleStateData.jobId = -3;
        Assert.Null(Spawner.SpawnHero(unknown, Vector2.Zero));
    }

    [Fact]
    public void Reused_actor_is_not_affected_by_its_previous_fighter()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0);
        var first = Add(CombatTag.Mob, 3, 0);
        var actor = first.GetCombatModule();
        actor.TeamIndex = 2;
        first.OnGetDamage(hero, 0, 5000, 1);
        first.ClearDestroy();
        // The actor is returned by hand, and the 100 steps then let the normal clean-up of the
        // dead run too. It must still be handed out only once, so the third fighter gets a
        // different actor.
        Spawner.Recycle(actor);
        Step(100);
        var second = Add(CombatTag.Mob, 4, 0);
        var third = Add(CombatTag.Mob, 5, 0);
        Assert.Equal(actor, second.GetCombatModule());
        Assert.Equal(-1, actor.TeamIndex);
        Assert.NotEqual(actor, third.GetCombatModule());

        // Late calls on the dead fighter must not reach the actor, which now belongs to the second
        // one. The first also keeps its own last position, (3, 0).
        first.OnGetDamage(hero, 0, 5000, 1);
        first.Destroy();
        Fight.ClearCombat(first);
        Assert.Equal((true, false, new Vector2(3, 0)), (first.IsDead(), second.IsDead(), first.GetPosition()));
        Assert.Equal(1000, second.GetTempCombatState().hp);
    }

    [Fact]
    public void Pet_appears_beside_its_hero_and_then_follows_on_foot()
    {
        var member = Guardian(skin: 0);
        var petPiece = DataTemplate.Shipped.equipmentTemplates.First(static piece => piece is { petModules.Count: > 0 });
        // The piece must be in the equipment before SpawnHero, since the pet is there straight
        // afterwards, without a step.
        member.encryptionRoleEquipmentData.encryptionRoleEquipmentValues.Add(
            new() { equipmentType = (int)petPiece.equipmentType, encryptionItemData = new() { ItemIndex = petPiece.index.Value } });
        var hero = Spawner.SpawnHero(member, new Vector2(-6, 0))!.GetMovementModule();
        Assert.InRange(DistanceToPet(), 0, 1.01f);
        hero.SetPosition(new Vector2(6, 2)); // The hero is moved again in the step in which the pet has appeared.
        Assert.InRange(DistanceToPet(), 0, 1.01f);
        Step();
        // After the first step a jump of the hero no longer carries the pet along: it is left
        // about 6 units behind and has to walk.
        hero.SetPosition(new Vector2(0, 2));
        Assert.True(DistanceToPet() > 4, "From now on it walks.");
        Step(250);
        hero.Displace(new Vector2(-4, 0));
        Step(250);
        Assert.InRange(DistanceToPet(), 0, 1); // The pet also follows when its hero is pushed and doesn't walk.

        // Single also checks on each call that exactly one pet exists.
        float DistanceToPet() => Vector2.Distance(hero.GetPosition(), Assert.Single(PetManager.GetInstance().Pets).GetPosition());
    }

    static EncryptionTeamMemberValue Guardian(int skin)
    {
        var member = Heroes.Create(DataTemplate.Shipped, 1, "守护者", 10);
        member.encryptionRoleStateData.skinIndex = skin;
        return member;
    }

    static int MaxHpOf(CombatModule hero) => hero.GetCombat().GetCombatState(StateType.MaxHp);
}
