using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// Brings fighters onto the stage: monsters, bosses, the party's heroes and opponents. Unused actors are kept and reused for fighters that look the
/// same, starting with the actor that has been unused longest.
/// </summary>
public sealed class CombatSpawner : Singleton<CombatSpawner>
{
    /// <summary>Maximum number of heroes on each side, however many the server sends.</summary>
    const int MaxHeroes = 200;

    readonly Dictionary<CombatModuleTemplate, Queue<CombatModule>> unusedActors = [];
    readonly List<CombatModule> falling = [];

    /// <summary>The look of monsters for which the data defines none.</summary>
    readonly CombatModuleTemplate defaultMobLook = new();

    /// <summary>Spawns a monster or boss. The caller sets its name and adds listeners afterwards.</summary>
    public CombatModule SpawnCombat(
        CombatModuleTemplate? template, CombatState combatState, List<CombatSkillData> skills, Vector2 position, DamageElementType damageElementType)
    {
        var combat = new CombatMod();
        combat.Init(combatState, null, damageElementType);
        var actor = AssignActor(combat, template ?? defaultMobLook);
        combat.SetCombatSkillState(skills);
        return PutOnStage(actor, position);
    }

    /// <summary>Spawns a hero on the player's side. Returns null if its job is unknown or the side is full.</summary>
    public CombatModule? SpawnHero(EncryptionTeamMemberValue member, Vector2 position) =>
        SpawnHero(member, CombatTag.PlayerHero, position);

    /// <summary>Spawns an opponent's hero. It wears its skin, but gets no stats from it. Returns null if its job is unknown or the side is full.</summary>
    public CombatModule? SpawnEnemy(EncryptionTeamMemberValue member, Vector2 position) =>
        SpawnHero(member, CombatTag.EnemyHero, position);

    /// <summary>
    /// Spawns a hero near x = <paramref name="offsetX"/>, at a random y from about 0 to <paramref name="offsetY"/>, so that the members of a party don't
    /// all stand at the same point.
    /// </summary>
    public CombatModule? SpawnHero(EncryptionTeamMemberValue member, float offsetX, float offsetY) => SpawnHero(member, Scatter(offsetX, offsetY));

    public CombatModule? SpawnEnemy(EncryptionTeamMemberValue member, float offsetX, float offsetY) => SpawnEnemy(member, Scatter(offsetX, offsetY));

    /// <summary>Removes an actor from the stage and keeps it for reuse. A second call has no effect.</summary>
    public void Recycle(CombatModule actor)
    {
        falling.Remove(actor);
        if (actor.IsFree)
            return;
        (actor.IsFree, actor.IsActive) = (true, false);
        unusedActors[actor.Template].Enqueue(actor);
        CombatManager.GetInstance().Show?.Leave(actor);
    }

    /// <summary>Removes dead fighters at once, even if their fall isn't over.</summary>
    internal void ClearFalling()
    {
        for (var i = falling.Count - 1; i >= 0; i--)
            Recycle(falling[i]);
    }

    internal void AddFalling(CombatModule actor) => falling.Add(actor);

    /// <summary>Removes dead fighters whose fall is over.</summary>
    internal void FixedStep()
    {
        for (var i = falling.Count - 1; i >= 0; i--)
            if (falling[i].GetAnimationModule().AdvanceFall())
                Recycle(falling[i]);
    }

    static Vector2 Scatter(float offsetX, float offsetY)
    {
        var random = CombatManager.GetInstance().Random;
        var offset = random.InsideUnitCircle * 0.5f;
        return new Vector2(offsetX, random.Range(0, offsetY)) + offset;
    }

    CombatModule? SpawnHero(EncryptionTeamMemberValue member, CombatTag tag, Vector2 position)
    {
        var state = member.encryptionRoleStateData;
        var isPlayersOwn = tag == CombatTag.PlayerHero && state.id != 0 && state.id == SyncUtils.GetInstance().GetRoleId();
        if (ScriptObjectManager.GetInstance().GetJobTemplate(state.jobId) is not { } job || CombatManager.GetInstance().GetCombatMods(tag).Count >= MaxHeroes)
        {
            if (isPlayersOwn)
                PlayerRoleUtil.GetInstance().SetPlayerCombatModule(null);
            return null;
        }
        var combat = new CombatMod();
        combat.Init(CombatState.Of(state, tag), job, DamageElementType.Melee);
        var actor = AssignActor(combat, job.GetLook(state.skinIndex));
        actor.SetCombatRoleId(state.id);
        combat.SetCombatArtifactData(member.encryptionRoleArtifactData);
        combat.SetCombatEquipmentData(member.encryptionRoleEquipmentData);
        combat.SetCombatSkillState(member.encryptionRoleSkillData);
        PutOnStage(actor, position);
        if (isPlayersOwn)
            PlayerRoleUtil.GetInstance().SetPlayerCombatModule(actor);
        return actor;
    }

    CombatModule AssignActor(CombatMod combat, CombatModuleTemplate template)
    {
        if (!unusedActors.TryGetValue(template, out var unused))
            unusedActors[template] = unused = new Queue<CombatModule>();
        if (!unused.TryDequeue(out var actor))
            actor = new CombatModule(template);
        (actor.IsFree, actor.IsActive) = (false, true);
        actor.SetCombat(combat);
        return actor;
    }

    static CombatModule PutOnStage(CombatModule actor, Vector2 position)
    {
        // Init has already filled the health, but skills and equipment have changed the maximum since.
        actor.GetCombat().Birth();
        actor.GetMovementModule().SetPosition(position);
        actor.GetAnimationModule().FlipX = position.X > 0;
        actor.GetAiModule().StartBattle();
        CombatManager.GetInstance().Show?.Appear(actor);
        return actor;
    }
}
