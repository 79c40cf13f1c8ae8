using System.Numerics;
using Lantern.Game.Combat;

namespace Lantern.Game.World;

public sealed partial class TeamManager
{
    const int MsPerSecond = 1000;

    /// <summary>Index of the only place with monsters where members who are elsewhere don't take part in the fight.</summary>
    const int SeparateMap = 130;

    static readonly EffectTemplate levelUpEffect = new() { shape = EffectShape.Grace, color = Theme.Gold, size = 1.3f, frameCount = 100 };

    /// <summary>The point around which the party was spawned. Revived heroes appear near it.</summary>
    Vector2 currentSpawnPosition;
    float secondsSinceRebornCheck;

    /// <summary>Selects by role id the members that take part in the current battle. Null = <see cref="TakesPart"/> decides by place and battle.</summary>
    Func<long, bool>? memberFilter;

    static CombatManager Fight => CombatManager.GetInstance();

    /// <summary>Spawns the whole party around a point.</summary>
    public void LoadTeam(Vector2 targetPosition)
    {
        GameManager.GetInstance().syncPosition = false;
        currentSpawnPosition = targetPosition;
        var count = encryptionTeamData?.teamMemberValues.Count ?? 0;
        Load(index => PositionOf(targetPosition, index, count));
    }

    /// <summary>Returns the position of a member: side by side, every second one a little further back.</summary>
    internal static Vector2 PositionOf(Vector2 center, int index, int count) => center + new Vector2(index - count * 0.5f, index % 2 * 0.5f);

    /// <summary>Spawns the party in a village, where only the player's own hero is visible and nobody fights.</summary>
    public void VillageLoadTeam()
    {
        GameManager.GetInstance().syncPosition = true;
        var points = MapManager.GetInstance().currentBaseMapModule?.Template.villageHeroSpawnPoints ?? [];
        Load(_ => points.Length == 0 ? Vector2.Zero : points[Fight.Random.Range(0, points.Length)] + Fight.Random.InsideUnitCircle);
    }

    /// <summary>Shows only the members that take part in a battle, selected by role id. Null ends this selection.</summary>
    public void ShowOnly(Func<long, bool>? takesPart)
    {
        memberFilter = takesPart;
        RefreshTeamMemberShow();
    }

    /// <summary>Shows all members, for a battle that the whole party fights wherever its members are.</summary>
    public void LoadAllMember()
    {
        foreach (var member in members)
            if (member.combatModule is { } hero)
                Unhide(member, hero);
        NotifyAllChanged();
    }

    /// <summary>Removes the heroes of the party from the stage, and with them pets, other players and damage statistics.</summary>
    public void ClearTeam()
    {
        OtherPlayerManager.GetInstance().RecycleAll();
        PetManager.GetInstance().ClearAll();
        DamageManager.GetInstance().ClearAll();
        AOEManager.GetInstance().Clear();
        Fight.ClearCombat(CombatTag.PlayerHero);
        foreach (var member in members)
            (member.combatModule, member.RebornAt) = (null, 0);
    }

    /// <summary>Dissolves the temporary team and updates which heroes of the party are visible.</summary>
    public void RefreshTeamMemberShow()
    {
        TemporaryTeamManager.GetInstance().Clear();
        DamageManager.GetInstance().ClearAll();
        foreach (var member in members)
            if (member.combatModule is { } hero)
            {
                DamageManager.GetInstance().Add(hero);
                ShowOrHide(member, hero);
            }
        NotifyAllChanged();
    }

    void Load(Func<int, Vector2> positionOf)
    {
        ClearTeam();
        members.Reset(ReadMembers());
        foreach (var member in members)
            Spawn(member, positionOf(IndexOf(member)));
        NotifyAllChanged();
    }

    void Spawn(TeamMemberInfo member, Vector2 position)
    {
        member.RebornAt = 0;
        if (CombatSpawner.GetInstance().SpawnHero(member.encryptionTeamMemberValue, position) is not { } hero)
            return;
        member.combatModule = hero;
        hero.SetCombatName(member.encryptionTeamMemberValue.encryptionRoleStateData.name);
        hero.TeamIndex = IndexOf(member);
        hero.CombatActionStateChanged += OnHeroCombatActionStateChanged;
        DamageManager.GetInstance().Add(hero);
        if (IsVillage && !GameUtil.GetInstance().SpecialAction())
            hero.GetAiModule().StopBattle();
        ShowOrHide(member, hero);
    }

    /// <summary>Shows a hero if it takes part in the current battle, otherwise hides it and its pets. Other players' heroes play fewer sounds.</summary>
    void ShowOrHide(TeamMemberInfo member, CombatModule hero)
    {
        hero.GetCombat().SetMute(member.RoleId != SyncUtils.GetInstance().GetRoleId());
        if (TakesPart(member))
        {
            Unhide(member, hero);
            return;
        }
        PetManager.GetInstance().ClearTargetPet(member.RoleId);
        hero.SetActive(false);
    }

    bool TakesPart(TeamMemberInfo member)
    {
        if (TemporaryTeamManager.GetInstance().Check())
            return false;
        if (memberFilter is not null)
            return memberFilter(member.RoleId);
        if (GameUtil.GetInstance().SpecialAction() || member.RoleId == SyncUtils.GetInstance().GetRoleId())
            return true;
        return !IsVillage && (roleMapData!.MapIndex != SeparateMap || member.encryptionTeamMemberValue.encryptionRoleStateData.mapIndex == SeparateMap);
    }

    /// <summary>Shows a hidden hero again, with its pets.</summary>
    static void Unhide(TeamMemberInfo member, CombatModule hero)
    {
        if (hero.IsActive)
            return;
        hero.SetActive(true);
        var pet = ScriptObjectManager.GetInstance().GetEquipmentTemplate(member.encryptionTeamMemberValue.GetPetIndex());
        foreach (var template in pet?.petModules ?? [])
            PetManager.GetInstance().GetRolePetModule(member.RoleId, template).SetOwner(hero);
    }

    static void ShowLevelUp(CombatModule hero)
    {
        if (!hero.IsActive || Fight.Show is not { } show)
            return;
        var position = hero.GetMovementModule().GetPosition();
        show.CreateEffect(levelUpEffect, position, position);
        hero.Speak(Word("等级提升"), 2);
    }

    /// <summary>Spawns a member that has joined the party, near the middle of the stage.</summary>
    void SpawnNewMember(TeamMemberInfo member)
    {
        if (roleMapData is not null)
            Spawn(member, 2 * Fight.Random.InsideUnitCircle);
    }

    static void Remove(TeamMemberInfo member)
    {
        PetManager.GetInstance().ClearTargetPet(member.RoleId);
        DamageManager.GetInstance().ClearDamage(member.RoleId);
        if (member.combatModule is not { } hero)
            return;
        Fight.ClearCombat(hero.GetCombat());
        member.combatModule = null;
    }

    /// <summary>Schedules the revival of a defeated hero: after one second, plus one second for every 4 levels.</summary>
    void OnHeroCombatActionStateChanged(CombatModule hero, CombatActionState state)
    {
        if (state != CombatActionState.Dead || Find(hero.GetCombatRoleId()) is not { } member || member.combatModule != hero)
            return;
        member.combatModule = null;
        member.RebornAt = Fight.Now + hero.GetCombat().GetLevel() / 4 * MsPerSecond + MsPerSecond;
        members.NotifyChanged(member);
    }

    /// <summary>Checks once a second whether a hero is due to revive. If several heroes are due, only the one that has been due longest revives.</summary>
    void OnFixedStep()
    {
        secondsSinceRebornCheck += App.Current.Clock.FixedDelta;
        if (secondsSinceRebornCheck <= 1)
            return;
        secondsSinceRebornCheck = 0;
        TeamMemberInfo? next = null;
        foreach (var member in members)
            if (member.RebornAt > 0 && member.RebornAt < Fight.Now && (next is null || member.RebornAt < next.RebornAt))
                next = member;
        if (next is null)
            return;
        Spawn(next, currentSpawnPosition + Fight.Random.InsideUnitCircle * 0.5f);
        members.NotifyChanged(next);
    }
}
