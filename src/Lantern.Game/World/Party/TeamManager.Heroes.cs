using System.Numerics;
using Lantern.Game.Combat;

namespace Lantern.Game.World;

public sealed partial class TeamManager
{
    const int Second = 1000;

    /// <summary>A place so wide that only those who stand there themselves fight there.</summary>
    const int LonelyMap = 130;

    static readonly EffectTemplate rise = new() { shape = EffectShape.Grace, color = Theme.Gold, size = 1.3f, frameCount = 100 };

    /// <summary>Around here the party fights, and here the fallen come back.</summary>
    Vector2 currentSpawnPosition;
    float rebornCheckCounter;

    /// <summary>For a battle in which only some of the party stand.</summary>
    Func<long, bool>? isAbout;

    static CombatManager Fight => CombatManager.GetInstance();

    /// <summary>Brings the whole party onto the stage, around a point.</summary>
    public void LoadTeam(Vector2 targetPosition)
    {
        GameManager.GetInstance().syncPosition = false;
        currentSpawnPosition = targetPosition;
        var places = encryptionTeamData?.teamMemberValues.Count ?? 0;
        Load(index => PlaceOf(targetPosition, index, places));
    }

    /// <summary>Side by side, every other one a step behind.</summary>
    internal static Vector2 PlaceOf(Vector2 center, int index, int places) => center + new Vector2(index - places * 0.5f, index % 2 * 0.5f);

    /// <summary>In a village only the player's own hero is about, and it fights nobody.</summary>
    public void VillageLoadTeam()
    {
        GameManager.GetInstance().syncPosition = true;
        var spots = MapManager.GetInstance().currentBaseMapModule?.Template.villageHeroSpawnPoints ?? [];
        Load(_ => spots.Length == 0 ? Vector2.Zero : spots[Fight.Random.Range(0, spots.Length)] + Fight.Random.InsideUnitCircle);
    }

    /// <summary>Only these members have a part in the battle that is fought; nothing to forget it.</summary>
    public void ShowOnly(Func<long, bool>? isAbout)
    {
        this.isAbout = isAbout;
        RefreshTeamMemberShow();
    }

    /// <summary>For a battle that the whole party fights, wherever its members are.</summary>
    public void LoadAllMember()
    {
        foreach (var member in members)
            if (member.combatModule is { } hero)
                BringBack(member, hero);
        TellAll();
    }

    /// <summary>Takes all heroes of the party off the stage, for a battle with others.</summary>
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

    /// <summary>After a battle with others the party is back as it was.</summary>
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
        TellAll();
    }

    void Load(Func<int, Vector2> placeOf)
    {
        ClearTeam();
        members.Reset(ReadMembers());
        foreach (var member in members)
            Spawn(member, placeOf(IndexOf(member)));
        TellAll();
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

    /// <summary>Others fight along quietly, and stay away from where they have no part.</summary>
    void ShowOrHide(TeamMemberInfo member, CombatModule hero)
    {
        hero.GetCombat().SetMute(member.RoleId != SyncUtils.GetInstance().GetRoleId());
        if (IsAbout(member))
        {
            BringBack(member, hero);
            return;
        }
        PetManager.GetInstance().ClearTargetPet(member.RoleId);
        hero.SetActive(false);
    }

    bool IsAbout(TeamMemberInfo member)
    {
        if (TemporaryTeamManager.GetInstance().Check())
            return false;
        if (isAbout is not null)
            return isAbout(member.RoleId);
        if (GameUtil.GetInstance().SpecialAction() || member.RoleId == SyncUtils.GetInstance().GetRoleId())
            return true;
        return !IsVillage && (roleMapData!.MapIndex != LonelyMap || member.encryptionTeamMemberValue.encryptionRoleStateData.mapIndex == LonelyMap);
    }

    /// <summary>Who was hidden comes with the pets that it wears.</summary>
    static void BringBack(TeamMemberInfo member, CombatModule hero)
    {
        if (hero.IsActive)
            return;
        hero.SetActive(true);
        var pet = ScriptObjectManager.GetInstance().GetEquipmentTemplate(member.encryptionTeamMemberValue.GetPetIndex());
        foreach (var template in pet?.petModules ?? [])
            PetManager.GetInstance().GetRolePetModule(member.RoleId, template).SetOwner(hero);
    }

    /// <summary>Light comes down on who has reached another level.</summary>
    static void Celebrate(CombatModule hero)
    {
        if (!hero.IsActive || Fight.Show is not { } show)
            return;
        var place = hero.GetMovementModule().GetPosition();
        show.CreateEffect(rise, place, place);
        hero.Speak(Word("等级提升"), 2);
    }

    /// <summary>Somebody new joins those who fight already.</summary>
    void Join(TeamMemberInfo member)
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

    /// <summary>The higher its level, the longer a hero lies.</summary>
    void OnHeroCombatActionStateChanged(CombatModule hero, CombatActionState state)
    {
        if (state != CombatActionState.Dead || Find(hero.GetCombatRoleId()) is not { } member || member.combatModule != hero)
            return;
        member.combatModule = null;
        member.RebornAt = Fight.Now + hero.GetCombat().GetLevel() / 4 * Second + Second;
        members.Tell(member);
    }

    /// <summary>Once a second the one that has fallen first comes back, if it is time.</summary>
    void OnFixedStep()
    {
        rebornCheckCounter += App.Current.Clock.FixedDelta;
        if (rebornCheckCounter <= 1)
            return;
        rebornCheckCounter = 0;
        TeamMemberInfo? next = null;
        foreach (var member in members)
            if (member.RebornAt > 0 && member.RebornAt < Fight.Now && (next is null || member.RebornAt < next.RebornAt))
                next = member;
        if (next is null)
            return;
        Spawn(next, currentSpawnPosition + Fight.Random.InsideUnitCircle * 0.5f);
        members.Tell(next);
    }
}
