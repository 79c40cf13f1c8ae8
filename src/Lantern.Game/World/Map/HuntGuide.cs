using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>Where the hero would learn most by now, of the places that are open to him and no more above him than he can take.</summary>
public sealed class HuntGuide : Singleton<HuntGuide>, IStartsWithGame
{
    /// <summary>From then on players have reasons of their own to stay somewhere.</summary>
    const int LastGuidedLevel = 30;

    /// <summary>
    /// Whoever has the power that a place asks for can fight above his level, and learns far more there: by one level at places from 16 on,
    /// by one more every eight levels, by three at most.
    /// </summary>
    const int CourageEvery = 8, MostCourage = 3;

    /// <summary>So many times that power are worth one level more.</summary>
    const int Plenty = 2;

    /// <summary>By so much the monsters across the water have to be better before it is worth the way.</summary>
    const double WorthARide = 1.5;

    /// <summary>A whole party gets through what is so much above it, and learns up to twice as much there.</summary>
    const int PartyLead = 2;

    /// <summary>Monsters that are hardly better aren't worth a worse night.</summary>
    const double AsGood = 1.1;

    /// <summary>There are better monsters than here. It tells new players that it is time to travel on.</summary>
    public readonly Watched<bool> isBetterOpen = new(false);

    /// <summary>The level of a hero who has grown up to its monsters.</summary>
    public static int LevelFor(MapNodeTemplate place)
    {
        var courage = Math.Clamp(place.unlockLevel.Value / CourageEvery - 1, 0, MostCourage);
        if (courage > 0 && RoleManager.GetInstance().GetCurrentLocalRoleState()?.attackPower.Value >= Plenty * place.attackPower.Value)
            courage++;
        return place.unlockLevel.Value - courage - (TeamManager.GetInstance().members.Count == PartyRules.MostMembers ? PartyLead : 0);
    }

    /// <summary>The role can walk there from here at any time, without challenge points.</summary>
    public static bool IsOpen(MapNodeTemplate place, MapNodeTemplate? here, LocalRoleState role) =>
        place.GetObstacle(here, role.unlockLevel.Value, 0, role.attackPower.Value) is null;

    /// <summary>
    /// So many times better other monsters have to be before anybody is sent on from here: the way costs time, too. For treasure one bears with
    /// worse ones: a party is there for some minutes, but a hero alone for an hour.
    /// </summary>
    public static double WorthLeaving(MapNodeTemplate place) =>
        place.mapTreasureTemplate is null ? AsGood : TeamManager.GetInstance().members.Count > 1 ? 8 : 2;

    /// <summary>
    /// The best place to hunt for the current role; here, if there is no better one. Of those that are as good it is the one that yields most
    /// while he is away.
    /// </summary>
    public MapNodeTemplate FindHunt(MapNodeTemplate here)
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is not { } role)
            return here;
        var open = ScriptObjectManager.GetInstance().GetMapNodeTemplates()
            .Where(place => place.IsHuntingGround && LevelFor(place) <= role.level.Value && IsOpen(place, here, role)).Append(here).ToList();
        var most = open.Max(place => place.LessonFor(role.level.Value));
        return most <= 0 ? here : open.Where(place => AsGood * place.LessonFor(role.level.Value) >= most)
            .MaxBy(place => IncomeEstimate.Of(place, role.level.Value, role.attackPower.Value).SpriteStones)!;
    }

    /// <summary>
    /// Where somebody takes him along to better monsters than any that he can walk to, and on which ride; nothing as long as there are none.
    /// </summary>
    public (MapNodeTemplate Harbour, TransInfo Ride)? FindRide(MapNodeTemplate here)
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is not { } role)
            return null;
        var enough = WorthARide * FindHunt(here).LessonFor(role.level.Value);
        foreach (var harbour in ScriptObjectManager.GetInstance().GetMapNodeTemplates())
            foreach (var ride in harbour.Rides)
                if (IsOpen(harbour, here, role) && ride.target.unlockLevel.Value <= role.unlockLevel.Value
                    && FindHunt(ride.target).LessonFor(role.level.Value) > enough)
                    return (harbour, ride);
        return null;
    }

    /// <summary>Nothing in a village, where the way out is shown anyway, nor on the way: who travels knows where to.</summary>
    public MapNodeTemplate? FindBetter() => GameUtil.GetInstance().currentMap.Value is { IsPeaceful: false } here
        && RoleManager.GetInstance().GetCurrentLocalRoleState() is { targetMapId.Value: 0 } role && FindHunt(here) is var hunt
        && hunt.LessonFor(role.level.Value) > WorthLeaving(here) * here.LessonFor(role.level.Value) ? hunt : null;

    protected override void Init()
    {
        GameUtil.GetInstance().currentMap.AddListener(_ => Check());
        TeamManager.GetInstance().members.AddListener(_ => Check());
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(_ => Check());
    }

    void Check() => isBetterOpen.Value = RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value <= LastGuidedLevel && FindBetter() is not null;
}
