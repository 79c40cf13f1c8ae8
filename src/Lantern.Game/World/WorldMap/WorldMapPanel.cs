using System.Numerics;
using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>
/// The world map, with lit lamps on the places that are open to the hero. Below it, <see cref="MapNodeInfoDialog"/> describes the
/// chosen place. The layout is in WorldMapPanel.View.cs.
/// </summary>
public sealed partial class WorldMapPanel : BasePanel
{
    /// <summary>The usual zoom, and the zoom above which names are shown.</summary>
    const float UsualZoom = 0.8f, MaxZoomWithoutNames = 0.52f;

    readonly List<UiMapMobMark> marks = [];
    readonly List<UiMapDungeonMark> dungeonMarks = [];
    readonly Dictionary<long, UiRoleHero> heroes = [];
    readonly List<UiWorldBossMapFlag> bossFlags = [];
    MapType? mapType;
    Terrain? terrain;

    /// <summary>The places that were open when the lamps were last updated.</summary>
    List<MapNodeTemplate>? openPlaces;

    /// <summary>The chosen place, to which the route leads. Null if the role is already there, or takes a ride.</summary>
    MapNodeTemplate? chosenPlace;

    /// <summary>Whether the map is zoomed out so far that names would overlap.</summary>
    bool IsZoomedOut => surface.Zoom <= MaxZoomWithoutNames;

    /// <summary>The map needs the whole window.</summary>
    protected internal override Node Parent => UiRoot.GetInstance().Screens;

    static MapNodeTemplate? Here => GameUtil.GetInstance().currentMap.Value;

    /// <summary>The land shown now or when the map was last open. If it was never open, the land where the role is.</summary>
    public MapType ShownLand => mapType ?? Here?.mapType ?? MapType.OriginLand;

    public override void Back() => Hide();

    /// <summary>Shows the other land.</summary>
    public void SwitchMap()
    {
        ShowLand(mapType == MapType.OriginLand ? MapType.DragonIsland : MapType.OriginLand);
        ChoosePlace(Here is { } here && here.mapType == mapType ? here : terrain!.Places[0]);
        if (IsZoomedOut)
            surface.ZoomTo(surface.MinZoom);
        surface.JumpTo(PointToShow(IsZoomedOut));
    }

    /// <summary>Opens the map at the hardest hunting ground that suits the hero's level, for a hero that leaves a village.</summary>
    public void ShowHuntingGround()
    {
        Show();
        if (Here is { } here && RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role && terrain!.Places
            .Where(place => place.IsHuntingGround && place.unlockLevel.Value <= role.level.Value
                && place.FindUnmetRequirement(here, role.unlockLevel.Value, 0, role.attackPower.Value) is null)
            .MaxBy(static place => place.unlockLevel.Value) is { } hunt)
            MoveToTargetMap(hunt);
    }

    public void Show(MapNodeTemplate place)
    {
        Show();
        MoveToTargetMap(place);
    }

    /// <summary>Scrolls the map to a place in either land, and shows its description.</summary>
    public void MoveToTargetMap(MapNodeTemplate mapNodeTemplate)
    {
        ShowLand(mapNodeTemplate.mapType);
        ChoosePlace(mapNodeTemplate);
        surface.MoveTo(chosenMark.Rect!.Position);
    }

    /// <summary>Marks the destination of a ride if it is in the land shown. Hides the route, because a ride doesn't follow the roads.</summary>
    public void MarkRide(MapNodeTemplate destination)
    {
        chosenPlace = null;
        moveLine.HideMoveLine();
        chosenMark.Active = destination.mapType == mapType;
        if (chosenMark.Active)
            chosenMark.Rect!.Position = destination.mapNodePosition * Terrain.Scale;
    }

    protected override void SetUp()
    {
        GameUtil.GetInstance().currentMap.Bind(this, _ => RefreshRoute());
        TeamManager.GetInstance().members.Bind(this, _ => RefreshTeamRole());
        MapBosses.GetInstance().all.Bind(this, _ => ShowBosses());
        MapBoxManager.GetInstance().allBoxes.Bind(this, _ => RefreshBoxes());
        surface.Zoomed += AdaptToZoom;
        // The visible part of the map is beside the description of the place, or above it.
        UiRoot.GetInstance().stageWidthShare.Bind(this, _ => surface.Middle = UiRoot.GetInstance().HasColumn ? new(-UiRoot.ColumnWidth / 2, 0) : new(0, 360));
    }

    protected override void OnShow()
    {
        Request(Messages.WorldMapOpening);
        Request(Messages.WorldBosses);
        Request(Messages.SummonedBosses);
        Request(Messages.BossReborn);
        Request(Messages.BossAuto);
        Request(Messages.OwnMapBox);
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(LightLamps);
        var place = Here ?? ScriptObjectManager.GetInstance().GetMapNodeTemplates().First();
        ShowLand(place.mapType);
        ChoosePlace(place);
        surface.JumpTo(chosenMark.Rect!.Position);
        // If the map was zoomed out last time, zoom in again, so that the names are visible.
        if (IsZoomedOut)
            surface.ZoomTo(UsualZoom);
    }

    protected override void OnHide()
    {
        RoleManager.GetInstance().RemoveCurrentRoleStateChangedListener(LightLamps);
        View<MapNodeInfoDialog>().Hide();
    }

    protected override void Refresh() => txOtherLand.Text = Word(mapType == MapType.OriginLand ? "龙岛" : "故乡");

    void ShowLand(MapType type)
    {
        if (mapType == type)
            return;
        mapType = type;
        terrain = Terrain.Of(type);
        (surface.Min, surface.Max) = ((terrain.Min + new Vector2(Terrain.SeaWidth)) * Terrain.Scale,
            (terrain.Max - new Vector2(Terrain.SeaWidth)) * Terrain.Scale);
        // When fully zoomed out, all places and a margin fit into 1080 x 1120 canvas units.
        var shrink = (surface.Max - surface.Min + new Vector2(4 * Terrain.Scale)) / new Vector2(1080, 1120);
        surface.MinZoom = Math.Min(MaxZoomWithoutNames, 1 / Math.Max(shrink.X, shrink.Y));
        FitDrawings(terrain);
        Refresh();
        foreach (var mark in marks)
            mark.Node.Destroy();
        marks.Clear();
        foreach (var place in terrain.Places)
        {
            var mark = markLayer.Node.Add<UiMapMobMark>();
            mark.Node.Rect!.Position = place.mapNodePosition * Terrain.Scale;
            mark.SetData(place, ChoosePlace);
            marks.Add(mark);
        }
        ShowDungeons(type);
        openPlaces = null;
        LightLamps(RoleManager.GetInstance().GetCurrentLocalRoleState());
        RefreshTeamRole();
        ShowBosses();
        RefreshBoxes();
        AdaptToZoom();
    }

    void ShowDungeons(MapType type)
    {
        foreach (var mark in dungeonMarks)
            mark.Node.Destroy();
        dungeonMarks.Clear();
        foreach (var dungeon in ScriptObjectManager.GetInstance().GetDungeonTemplates())
            if (dungeon is { defaultTimes.Value: > 0, hideInMap: false } && dungeon.mapType == type)
            {
                var mark = markLayer.Node.Add<UiMapDungeonMark>();
                mark.SetData(dungeon);
                dungeonMarks.Add(mark);
            }
    }

    void ChoosePlace(MapNodeTemplate place)
    {
        // In a wide window, the player can open the map or choose a place beside dialogs, which would cover the description of the place. In a narrow
        // window, a dialog can only be open here if the player has opened it while the hero was walking to an NPC.
        if (UiRoot.GetInstance().HasColumn)
            PanelManager.GetInstance().CloseViewsInFrontOf(View<MapNodeInfoDialog>() is { IsShown: true } description ? description : this);
        chosenMark.Rect!.Position = place.mapNodePosition * Terrain.Scale;
        chosenMark.Active = true;
        chosenPlace = place == Here ? null : place;
        View<MapNodeInfoDialog>().Show(place);
        RefreshRoute();
    }

    /// <summary>Updates the route: to the chosen place, or else to the party's destination.</summary>
    void RefreshRoute()
    {
        RefreshTeamRole();
        if (chosenPlace == Here)
            chosenPlace = null;
        moveLine.ShowMoveLine(Here,
            chosenPlace ?? ScriptObjectManager.GetInstance().GetMapNodeTemplate(RoleManager.GetInstance().GetCurrentLocalRoleState()?.targetMapId.Value ?? 0));
    }

    /// <summary>Lights the lamps of the places that are open to the hero.</summary>
    void LightLamps(LocalRoleState? role)
    {
        if (terrain is null)
            return;
        foreach (var mark in dungeonMarks)
            mark.SetSoulLevel(role?.unlockLevel.Value ?? 0);
        var nowOpen = role is null
            ? []
            : terrain.Places.Where(place => place.FindUnmetRequirement(place, role.unlockLevel.Value, int.MaxValue, role.attackPower.Value) is null).ToList();
        if (openPlaces?.SequenceEqual(nowOpen) == true)
            return;
        openPlaces = nowOpen;
        var lights = new Lights(nowOpen);
        land.Show(terrain, lights);
        roads.Show(terrain, lights);
        scenery.Show(terrain, lights);
        foreach (var mark in marks)
            mark.SetOpen(nowOpen.Contains(mark.Place));
        ShowLamps(nowOpen);
    }

    void RefreshBoxes()
    {
        foreach (var mark in marks)
            mark.RefreshMapBoxProgress(MapBoxManager.GetInstance().allBoxes.Value);
    }

    void RefreshTeamRole()
    {
        if (terrain is null)
            return;
        foreach (var (roleId, hero) in heroes)
            hero.Node.Active = FindPlace(TeamManager.GetInstance().Find(roleId))?.mapType == mapType;
        var heroCounts = new Dictionary<MapNodeTemplate, int>();
        foreach (var member in TeamManager.GetInstance().members)
        {
            if (FindPlace(member) is not { } place || place.mapType != mapType)
                continue;
            if (!heroes.TryGetValue(member.RoleId, out var hero))
                heroes.Add(member.RoleId, hero = heroLayer.Node.Add<UiRoleHero>());
            hero.Node.Scale = chosenMark.Scale;
            var count = heroCounts.GetValueOrDefault(place);
            hero.SetData(member.encryptionTeamMemberValue.encryptionRoleStateData, place, count == 0 ? 0 : count + 1);
            heroCounts[place] = count + 1;
        }
    }

    static MapNodeTemplate? FindPlace(TeamMemberInfo? member) =>
        member?.RoleId == SyncUtils.GetInstance().GetRoleId()
            ? Here
            : ScriptObjectManager.GetInstance().GetMapNodeTemplate(member?.encryptionTeamMemberValue.encryptionRoleStateData.mapIndex ?? 0);

    /// <summary>Adapts marks and heroes to the zoom. They shrink less than the land, so that they can always be seen and tapped.</summary>
    void AdaptToZoom()
    {
        var scale = new Vector2(1 / MathF.Sqrt(surface.Zoom / UsualZoom));
        foreach (var mark in marks)
        {
            mark.Node.Scale = scale;
            mark.ShowName(!IsZoomedOut);
        }
        foreach (var flag in bossFlags)
        {
            flag.Node.Scale = scale;
            flag.ShowName(!IsZoomedOut);
        }
        foreach (var mark in dungeonMarks)
        {
            mark.Node.Scale = scale;
            mark.ShowName(!IsZoomedOut);
        }
        foreach (var hero in heroes.Values)
            hero.Node.Scale = scale;
        chosenMark.Scale = scale;
    }

    void ToggleZoom()
    {
        var isZoomedOut = !IsZoomedOut;
        surface.ZoomTo(isZoomedOut ? surface.MinZoom : UsualZoom);
        surface.MoveTo(PointToShow(isZoomedOut));
    }

    /// <summary>Returns the point to show: the middle of the land if zoomed out, otherwise the chosen place.</summary>
    Vector2 PointToShow(bool isZoomedOut) => isZoomedOut ? (surface.Min + surface.Max) / 2 : chosenMark.Rect!.Position;
}
