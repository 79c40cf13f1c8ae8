using System.Numerics;
using Lantern.Engine.Timing;
using Lantern.Game.Combat.Show;

namespace Lantern.Game.World;

/// <summary>A boss on the world map. It walks back and forth between its points and rests at each.</summary>
sealed class UiWorldBossMapFlag : Component, IFixedStep, ITranslated
{
    const float Size = 170, NameWidth = 260, RestSecondsAtSpeed1 = 3, ArrivalDistance = 0.12f;

    /// <summary>How far from one of its points the boss can rest, in units of the world map.</summary>
    const float MaxOffset = 0.8f;

    FigureView figure = null!;
    Label txName = null!;
    MapBoss boss = null!;
    WorldBossTemplate template = null!;
    Vector2 position;
    Vector2 nextPosition;
    int pointIndex;
    int direction = 1;
    float restedSeconds;

    float Speed => Math.Max(0.05f, template.mapMoveSpeed.Value);

    public bool IsOf(MapBoss other) => (boss.Template, boss.Id) == (other.Template, other.Id);

    /// <summary>Shows a boss. Summoned bosses begin at the point given by their id, all other bosses at a random point.</summary>
    public void SetData(MapBoss mapBoss)
    {
        (boss, template) = (mapBoss, mapBoss.Template);
        figure.Look = template.combatModuleTemplate;
        txName.Node.Rect!.Position = new Vector2(0, Size / FigureView.SizeFor(figure.Look, 1));
        var pointCount = template.spawnPositions.Length;
        pointIndex = boss.Id == template.index.Value ? App.Random.Range(0, pointCount) : (int)(((boss.Id % pointCount) + pointCount) % pointCount);
        position = PositionNear(pointIndex);
        SetPosition(position);
        Translate();
    }

    public void Translate() => txName.Text = $"Lv.{template.level} {template.GetName()}";

    public void ShowName(bool isShown) => txName.Node.Active = isShown;

    public void FixedStep()
    {
        var delta = App.Clock.FixedDelta;
        if (!figure.IsWalking)
        {
            restedSeconds += delta;
            if (restedSeconds >= RestSecondsAtSpeed1 / Speed && template.spawnPositions.Length > 1)
                StartWalking();
            return;
        }
        var offset = nextPosition - position;
        figure.IsWalking = offset.Length() > ArrivalDistance;
        if (figure.IsWalking)
            SetPosition(position += Vector2.Normalize(offset) * Speed * delta);
    }

    /// <summary>Walks to the next point. Reverses the direction at the first and the last point.</summary>
    void StartWalking()
    {
        (figure.IsWalking, restedSeconds) = (true, 0);
        if (pointIndex == template.spawnPositions.Length - 1)
            direction = -1;
        if (pointIndex == 0)
            direction = 1;
        pointIndex += direction;
        nextPosition = PositionNear(pointIndex);
        figure.Node.Scale = new Vector2(nextPosition.X < position.X ? -1 : 1, 1);
    }

    Vector2 PositionNear(int index) => template.spawnPositions[index] + App.Random.InsideUnitCircle * MaxOffset;

    void SetPosition(Vector2 point) => Node.Rect!.Position = point * Terrain.Scale;

    protected override Node Build()
    {
        var body = Layer().Stretch();
        figure = body.Node.AddComponent<FigureView>();
        txName = Text("", 25, Theme.Amber).Bold().Centered().Outlined().Width(NameWidth).Pin(0.5f, 0);
        txName.Node.Rect!.Pivot = new Vector2(0.5f, 0);
        var root = Layer(body, txName).Size(Size, Size).Named(nameof(UiWorldBossMapFlag));
        root.Pivot = new Vector2(0.5f, 0);
        return Pressable(root, () => boss.Open());
    }
}
