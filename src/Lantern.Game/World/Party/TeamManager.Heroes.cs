using System.Numerics;
using Lantern.Game.Combat;

namespace Lantern.Game.World;

public sealed partial class TeamManager
{
    const int Second = 1000;

    /// <summary>Around here the party fights, and here the fallen come back.</summary>
    Vector2 _currentSpawnPosition;
    float rebornCheckCounter;

    static CombatManager Fight => CombatManager.GetInstance();

    /// <summary>Brings the whole party onto the stage, around a point.</summary>
    public void LoadTeam(Vector2 targetPosition)
    {
        GameManager.GetInstance().syncPosition = false;
        _currentSpawnPosition = targetPosition;
        var places = _encryptionTeamData?.teamMemberValues.Count ?? 0;
        Load(index => targetPosition + new Vector2(index - places * 0.5f, index % 2 * 0.5f));
    }

    /// <summary>In a village only the player's own hero is about, and it fights nobody.</summary>
    public void VillageLoadTeam()
    {
        GameManager.GetInstance().syncPosition = true;
        var spots = MapManager.GetInstance().currentBaseMapModule?.Template.villageHeroSpawnPoints ?? [];
        Load(_ => spots.Length == 0 ? Vector2.Zero : spots[Fight.Random.Range(0, spots.Length)] + Fight.Random.InsideUnitCircle);
    }

    /// <summary>Takes all heroes of the party off the stage, for a battle with others.</summary>
    public void ClearTeam()
    {
        PetManager.GetInstance().ClearAll();
        DamageManager.GetInstance().ClearAll();
        AOEManager.GetInstance().Clear();
        Fight.ClearCombat(CombatTag.PlayerHero);
        foreach (var member in members)
            (member.Hero, member.RebornAt) = (null, 0);
    }

    void Load(Func<int, Vector2> placeOf)
    {
        ClearTeam();
        foreach (var member in members)
            Spawn(member, placeOf(IndexOf(member)));
        Tell();
    }

    /// <summary>Its place in the record, which may hold empty ones.</summary>
    int IndexOf(TeamMember member) => _encryptionTeamData!.teamMemberValues.FindIndex(value => value.encryptionRoleStateData.id == member.RoleId);

    void Spawn(TeamMember member, Vector2 position)
    {
        member.RebornAt = 0;
        if (CombatSpawner.GetInstance().SpawnHero(member.Value, position) is not { } hero)
            return;
        member.Hero = hero;
        hero.SetCombatName(member.Value.encryptionRoleStateData.name);
        hero.TeamIndex = IndexOf(member);
        hero.CombatActionStateChanged += OnHeroCombatActionStateChanged;
        DamageManager.GetInstance().Add(hero);
        ShowOrHide(member, hero);
    }

    /// <summary>Others fight along quietly, and stay away from villages.</summary>
    void ShowOrHide(TeamMember member, CombatModule hero)
    {
        var isOwn = member.RoleId == SyncUtils.GetInstance().GetRoleId();
        hero.GetCombat().SetMute(!isOwn);
        if (!IsVillage)
            return;
        hero.GetAiModule().StopBattle();
        hero.SetActive(isOwn);
    }

    /// <summary>Somebody new joins those who fight already.</summary>
    void Join(TeamMember member)
    {
        if (_roleMapData is not null)
            Spawn(member, 2 * Fight.Random.InsideUnitCircle);
    }

    void Remove(TeamMember member)
    {
        PetManager.GetInstance().ClearTargetPet(member.RoleId);
        if (member.Hero is not { } hero)
            return;
        DamageManager.GetInstance().ClearDamage(hero);
        Fight.ClearCombat(hero.GetCombat());
        member.Hero = null;
    }

    /// <summary>The higher its level, the longer a hero lies.</summary>
    void OnHeroCombatActionStateChanged(CombatModule hero, CombatActionState state)
    {
        if (state != CombatActionState.Dead || Find(hero.GetCombatRoleId()) is not { } member || member.Hero != hero)
            return;
        member.Hero = null;
        member.RebornAt = Fight.Now + hero.GetCombat().GetLevel() / 4 * Second + Second;
        Tell();
    }

    /// <summary>Once a second the one that has fallen first comes back, if it is time.</summary>
    void OnFixedStep()
    {
        rebornCheckCounter += App.Current.Clock.FixedDelta;
        if (rebornCheckCounter <= 1)
            return;
        rebornCheckCounter = 0;
        TeamMember? next = null;
        foreach (var member in members)
            if (member.RebornAt > 0 && member.RebornAt < Fight.Now && (next is null || member.RebornAt < next.RebornAt))
                next = member;
        if (next is null)
            return;
        Spawn(next, _currentSpawnPosition + Fight.Random.InsideUnitCircle * 0.5f);
        Tell();
    }
}
