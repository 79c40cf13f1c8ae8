using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// Brings fighters onto the stage: monsters and bosses, the party's heroes and opponents. Actors whose fighter has gone wait here
/// for the next one that looks the same, the oldest first.
/// </summary>
public sealed class CombatSpawner : Singleton<CombatSpawner>
{
    /// <summary>On each side, however many the server speaks of.</summary>
    const int MostHeroes = 200;

    readonly Dictionary<CombatModuleTemplate, Queue<CombatModule>> cache = [];
    readonly List<CombatModule> falling = [];

    /// <summary>What monsters without a look of their own look like.</summary>
    readonly CombatModuleTemplate mobCombatTemplate = new();

    /// <summary>A monster or a boss. The caller names it and listens to it afterwards.</summary>
    public CombatModule SpawnCombat(
        CombatModuleTemplate? template, CombatState combatState, List<CombatSkillData> skills, Vector2 position, DamageElementType damageElementType)
    {
        var combat = new CombatMod();
        combat.Init(combatState, null, damageElementType);
        var actor = Join(combat, template ?? mobCombatTemplate);
        combat.SetCombatSkillState(skills);
        return Enter(actor, position);
    }

    /// <summary>A hero of the player's side; nobody when its job is unknown.</summary>
    public CombatModule? SpawnHero(EncryptionTeamMemberValue member, Vector2 position) =>
        SpawnHero(member, CombatTag.PlayerHero, position);

    /// <summary>An opponent. It shows the skin that it wears, but gains nothing from it.</summary>
    public CombatModule? SpawnEnemy(EncryptionTeamMemberValue member, Vector2 position) =>
        SpawnHero(member, CombatTag.EnemyHero, position);

    /// <summary>Somewhere around a place of its side, so that a party doesn't stand in one heap.</summary>
    public CombatModule? SpawnHero(EncryptionTeamMemberValue member, float offsetX, float offsetY) => SpawnHero(member, Scatter(offsetX, offsetY));

    public CombatModule? SpawnEnemy(EncryptionTeamMemberValue member, float offsetX, float offsetY) => SpawnEnemy(member, Scatter(offsetX, offsetY));

    /// <summary>Takes an actor off the stage. Doing so twice changes nothing.</summary>
    public void Recycle(CombatModule actor)
    {
        falling.Remove(actor);
        if (actor.IsFree)
            return;
        (actor.IsFree, actor.IsActive) = (true, false);
        cache[actor.Template].Enqueue(actor);
        CombatManager.GetInstance().Show?.Leave(actor);
    }

    /// <summary>Takes away who still lies on the stage.</summary>
    internal void ClearFallen()
    {
        for (var i = falling.Count - 1; i >= 0; i--)
            Recycle(falling[i]);
    }

    internal void Fall(CombatModule actor) => falling.Add(actor);

    /// <summary>Who has fallen lies for a moment, then makes room.</summary>
    internal void FixedStep()
    {
        for (var i = falling.Count - 1; i >= 0; i--)
            if (falling[i].GetAnimationModule().Fall())
                Recycle(falling[i]);
    }

    static Vector2 Scatter(float offsetX, float offsetY)
    {
        var random = CombatManager.GetInstance().Random;
        var around = random.InsideUnitCircle * 0.5f;
        return new Vector2(offsetX, random.Range(0, offsetY)) + around;
    }

    CombatModule? SpawnHero(EncryptionTeamMemberValue member, CombatTag side, Vector2 position)
    {
        var state = member.encryptionRoleStateData;
        var isOwn = side == CombatTag.PlayerHero && state.id != 0 && state.id == SyncUtils.GetInstance().GetRoleId();
        if (ScriptObjectManager.GetInstance().GetJobTemplate(state.jobId) is not { } job || CombatManager.GetInstance().GetCombatMods(side).Count >= MostHeroes)
        {
            if (isOwn)
                PlayerRoleUtil.GetInstance().SetPlayerCombatModule(null);
            return null;
        }
        var combat = new CombatMod();
        combat.Init(CombatState.Of(state, side), job, DamageElementType.Melee);
        var actor = Join(combat, job.GetLook(state.skinIndex));
        actor.SetCombatRoleId(state.id);
        combat.SetCombatArtifactData(member.encryptionRoleArtifactData);
        combat.SetCombatEquipmentData(member.encryptionRoleEquipmentData);
        combat.SetCombatSkillState(member.encryptionRoleSkillData);
        Enter(actor, position);
        if (isOwn)
            PlayerRoleUtil.GetInstance().SetPlayerCombatModule(actor);
        return actor;
    }

    CombatModule Join(CombatMod combat, CombatModuleTemplate template)
    {
        if (!cache.TryGetValue(template, out var waiting))
            cache[template] = waiting = new Queue<CombatModule>();
        if (!waiting.TryDequeue(out var actor))
            actor = new CombatModule(template);
        (actor.IsFree, actor.IsActive) = (false, true);
        actor.SetCombat(combat);
        return actor;
    }

    static CombatModule Enter(CombatModule actor, Vector2 position)
    {
        actor.GetCombat().Birth();
        actor.GetMovementModule().SetPosition(position);
        actor.GetAnimationModule().FlipX = position.X > 0;
        actor.GetAiModule().StartBattle();
        CombatManager.GetInstance().Show?.Appear(actor);
        return actor;
    }
}
