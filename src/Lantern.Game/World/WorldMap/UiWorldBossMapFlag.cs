using System.Numerics;
using Lantern.Engine.Timing;
using Lantern.Game.Combat.Show;

namespace Lantern.Game.World;

/// <summary>A boss on the world map. It walks back and forth between its points and rests at each.</summary>
sealed class UiWorldBossMapFlag : Component, IFixedStep, ITranslated
{
    const float Size = 170, NameWidth = 260, StaySeconds = 3, Near = 0.12f;

    /// <summary>How far from a point the boss can rest.</summary>
    const float Stray = 0.8f;

    FigureView figure = null!;
    Label txName = null!;
    MapBoss boss = null!;
    WorldBossTemplate template = null!;
    Vector2 place;
    Vector2 next;
    int point;
    int side = 1;
    float rested;
    bool isWalking;

    float Speed => Math.Max(0.05f, template.mapMoveSpeed.Value);

    public bool IsOf(MapBoss other) => (boss.Template, boss.Id) == (other.Template, other.Id);

    /// <summary>Shows a boss. Summoned ones begin at the point given by their id, the others at a random one.</summary>
    public void SetData(MapBoss mapBoss)
    {
        (boss, template) = (mapBoss, mapBoss.Template);
        figure.Look = template.combatModuleTemplate;
        txName.Node.Rect!.Position = new Vector2(0, Size / FigureView.SideFor(figure.Look, 1));
        var points = template.spawnPositions.Length;
        point = boss.Id == template.index.Value ? App.Random.Range(0, points) : (int)(((boss.Id % points) + points) % points);
        place = SpotAround(point);
        StandAt(place);
        Translate();
    }

    public void Translate() => txName.Text = $"Lv.{template.level} {template.GetName()}";

    public void ShowName(bool isShown) => txName.Node.Active = isShown;

    public void FixedStep()
    {
        var delta = App.Clock.FixedDelta;
        if (!isWalking)
        {
            rested += delta;
            if (rested >= StaySeconds / Speed && template.spawnPositions.Length > 1)
                SetOut();
            return;
        }
        var way = next - place;
        isWalking = way.Length() > Near;
        if (isWalking)
            StandAt(place += Vector2.Normalize(way) * Speed * delta);
    }

    /// <summary>Walks to the next point. Goes back at the first and the last one.</summary>
    void SetOut()
    {
        (isWalking, rested) = (true, 0);
        if (point == template.spawnPositions.Length - 1)
            side = -1;
        if (point == 0)
            side = 1;
        point += side;
        next = SpotAround(point);
        figure.Node.Scale = new Vector2(next.X < place.X ? -1 : 1, 1);
    }

    Vector2 SpotAround(int index) => template.spawnPositions[index] + App.Random.InsideUnitCircle * Stray;

    void StandAt(Vector2 point) => Node.Rect!.Position = point * Terrain.Unit;

    protected override Node Build()
    {
        var body = Layer().Stretch();
        figure = body.Node.AddComponent<FigureView>();
        txName = Text("", 25, Theme.Amber).Bold().Centered().Outlined().Width(NameWidth).Pin(0.5f, 0);
        txName.Node.Rect!.Pivot = new Vector2(0.5f, 0);
        var root = Layer(body, txName).Size(Size, Size).Named(nameof(UiWorldBossMapFlag));
        root.Pivot = new Vector2(0.5f, 0);
        return Press(root, () => boss.Open());
    }
}
