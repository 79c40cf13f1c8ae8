using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Game.Combat.Show;
using Lantern.Game.Look.Scenery;

namespace Lantern.Game.World;

/// <summary>
/// A fight as a picture: its own stage, on the left who goes, on the right whom they meet. It fills whatever room it gets, and tells one
/// fight from another without a word, in lists as in lobbies.
/// </summary>
public sealed class Poster : LayoutGroup
{
    /// <summary>Pixels to a unit of the world, for a low picture and for one as high as the stage.</summary>
    const float LowScale = 46, HighScale = 80, HighPicture = 900;

    /// <summary>Where the hills begin, as a share of the height, and in the world.</summary>
    const float HorizonShare = 0.5f, Horizon = 3.6f;

    /// <summary>The great are not quite as great as on the stage.</summary>
    const float Likeness = 0.8f;

    readonly List<Figure> figures = [];
    MapModuleTemplate? stage;
    Rect? scenery;
    Rect ground = null!;
    bool isAlive;
    float from;

    /// <summary>Whose figures stand still, and leave room on the left for what is written there. Only for a row of a list.</summary>
    public Poster InRow()
    {
        from = 0.4f;
        return this;
    }

    public Poster Show(MapModuleTemplate place)
    {
        isAlive = from == 0;
        if (stage == place)
            return this;
        stage = place;
        scenery?.Node.Destroy();
        scenery = Battleground.Paint(place, isAlive);
        (scenery.AnchorMin, scenery.AnchorMax, scenery.SizeDelta) = (new(0.5f, 0), new(0.5f, 0), scenery.Size);
        scenery.Node.SetParent(ground);
        Node.Rect!.Invalidate();
        return this;
    }

    /// <summary>Who goes.</summary>
    public Poster Left(params IEnumerable<Posed> heroes) => Stand(heroes, isLeft: true);

    /// <summary>Whom they meet; the last is the greatest.</summary>
    public Poster Right(params IEnumerable<Posed> foes) => Stand(foes, isLeft: false);

    public override Vector2 Measure(float maxWidth) => new(maxWidth, 0);

    protected override void Arrange(Rect rect)
    {
        var size = rect.Size;
        ground.Place(Vector2.Zero, size);
        if (size.Y <= 0)
            return;
        if (scenery is not null)
        {
            var scale = float.Lerp(LowScale, HighScale, Math.Min(1, size.Y / HighPicture));
            scenery.Node.Scale = new Vector2(scale);
            scenery.Position = new Vector2(0, HorizonShare * size.Y - Horizon * scale);
        }
        var tallest = figures.Count == 0 ? 1 : figures.Max(static figure => figure.Who.Height);
        var (most, man) = from == 0 ? (0.62f, IsDuel ? 0.34f : 0.23f) : size.Y < 0.25f * size.X ? (0.88f, 1) : (0.78f, IsDuel ? 0.55f : 0.38f);
        man = Math.Min(man, most / MathF.Pow(tallest, Likeness));
        foreach (var figure in figures)
            figure.Place(size, size.Y * man * MathF.Pow(figure.Who.Height, Likeness) * figure.Share);
    }

    /// <summary>One against one, or against a few: there is room for more of each.</summary>
    bool IsDuel => figures.Count(static figure => figure.IsLeft) == 1 && figures.Count < 3;

    Poster Stand(IEnumerable<Posed> group, bool isLeft)
    {
        var all = group.ToList();
        var places = Places(all, isLeft);
        if (StandAlready(all, places, isLeft))
            return this;
        for (var i = figures.Count - 1; i >= 0; i--)
            if (figures[i].IsLeft == isLeft)
            {
                figures[i].Node.Destroy();
                figures[i].Signs.Destroy();
                figures.RemoveAt(i);
            }
        for (var i = 0; i < all.Count; i++)
            figures.Add(new Figure(all[i], isLeft, places[i].At, places[i].Share, isAlive));
        // Who stands nearer covers those behind.
        figures.Sort(static (one, other) => other.At.Y.CompareTo(one.At.Y));
        foreach (var figure in figures)
        {
            figure.Node.SetParent(Node);
            figure.Node.MoveToFront();
        }
        // What is written about one is never covered by another.
        foreach (var figure in figures)
        {
            figure.Signs.SetParent(Node);
            figure.Signs.MoveToFront();
        }
        Node.Rect!.Invalidate();
        return this;
    }

    /// <summary>News about a fight often says nothing new about who is there. They go on breathing then; only a tap may mean something else.</summary>
    bool StandAlready(List<Posed> group, List<(Vector2 At, float Share)> places, bool isLeft)
    {
        var standing = figures.FindAll(figure => figure.IsLeft == isLeft);
        if (standing.Count != group.Count)
            return false;
        var same = group.Select((who, i) => standing.Find(figure => figure.LooksLike(who, places[i].At, places[i].Share))).ToList();
        if (same.Contains(null))
            return false;
        for (var i = 0; i < group.Count; i++)
            same[i]!.Who = group[i];
        return true;
    }

    /// <summary>Where they put their feet, in shares of the picture, and how much of their size is left to them in a crowd.</summary>
    List<(Vector2 At, float Share)> Places(List<Posed> group, bool isLeft)
    {
        var floor = from > 0 ? 0.06f : 0.13f;
        var depth = from > 0 ? 0.2f : 0.26f;
        var (start, end) = isLeft ? (from, from + 0.44f * (1 - from)) : (from + 0.5f * (1 - from), 1f);
        if (!isLeft && from > 0 && !figures.Exists(static figure => figure.IsLeft))
            start = from + 0.06f;
        var width = end - start;
        if (group.Count == 1)
            return [(new(start + width * (isLeft ? 0.6f : 0.44f), floor + 0.04f), 1)];
        var hasBoss = !isLeft && group.Count is > 1 and <= 4 && group[^1].Height > 1.25f * group.Take(group.Count - 1).Max(static foe => foe.Height);
        var places = new List<(Vector2, float)>();
        for (var i = 0; i < group.Count; i++)
            places.Add(hasBoss ? BesideBoss(i) : isLeft && group.Count <= Posed.PartySize ? InParty(i) : InCrowd(i));
        return places;

        (Vector2, float) BesideBoss(int i) => i == group.Count - 1
            ? (new(start + width * 0.72f, floor + 0.04f), 1)
            : (new(start + width * (from > 0 ? 0.5f * (i + 0.4f) / (group.Count - 1) : 0.2f + 0.08f * (i % 2)), floor + (from > 0 ? 0.02f : depth * i / Math.Max(1, group.Count - 2))), from > 0 ? 1 : 0.85f);

        // One in front, the next beside him, two behind.
        (Vector2, float) InParty(int i) => (new(start + width * (i switch { 0 => 0.9f, 1 => 0.62f, 2 => 0.42f, _ => 0.14f }), floor + depth * (i switch { 0 => 0.7f, 1 => 0, 2 => 0.95f, _ => 0.25f })), 1);

        (Vector2, float) InCrowd(int i)
        {
            var lines = group.Count < 4 ? 2 : 3;
            var line = i % lines;
            var inLine = (group.Count - line + lines - 1) / lines;
            return (new(start + width * (0.06f + 0.78f * (i / lines + 0.25f + 0.5f * (line % 2)) / inLine), floor + depth * 1.2f * line / (lines - 1)), group.Count > 5 ? 0.8f : 1);
        }
    }

    protected override Node Build()
    {
        ground = Layer();
        var root = Layer(ground).Named(nameof(Poster));
        root.Node.AddComponent<Clip>();
        return root;
    }

    sealed class Figure
    {
        const float PlaceSize = 92;

        readonly Rect body;
        readonly Rect? reach;

        public Figure(Posed who, bool isLeft, Vector2 at, float share, bool isAlive)
        {
            (Who, IsLeft, At, Share) = (who, isLeft, at, share);
            body = Layer();
            body.Pivot = new Vector2(0.5f, 0);
            if (who.Look is not null)
            {
                var view = body.Node.AddComponent<FigureView>();
                view.IsAlive = isAlive;
                view.Color = who.IsShadow ? Theme.Night : Color.White;
                view.Look = who.Look;
                body.Node.Scale = new Vector2(isLeft ? 1 : -1, 1);
            }
            Node = Layer(body).Named("Figure");
            Signs = Layer().Named("Signs");
            Node.Rect!.Pivot = Signs.Rect!.Pivot = new Vector2(0.5f, 0);
            if (who.IsFree)
                Icon("plus", 40, Theme.Paper).Pin(0.5f, 0.5f).Node.SetParent(Node.Rect.On(Theme.Glass with { Radius = 999 }));
            var texts = Column(Written(who.Name, 26, who.NameColor).Plain(), Written(who.Line, 22, Theme.MutedPaper)).Spacing(0).Aligned(Align.Start, Align.Center).Pin(0.5f, 0);
            texts.Node.Rect!.Pivot = new Vector2(0.5f, 1);
            texts.Node.SetParent(Signs);
            if (who.Mark != "")
                Above(Written(who.Mark, 36, Theme.Paper)).Node.SetParent(Signs);
            if (who.Tap is null)
                return;
            // Who stands behind others can still be tapped, beside their heads.
            reach = Layer();
            reach.Node.SetParent(Node);
            Node.AddComponent<PressFace>().Follow(Press(reach, () => Who.Tap?.Invoke()));
        }

        public Posed Who { get; set; }
        public bool IsLeft { get; }
        public Vector2 At { get; }
        public float Share { get; }
        public Node Node { get; }

        /// <summary>Over all figures.</summary>
        public Node Signs { get; }

        public bool LooksLike(Posed who, Vector2 at, float share) =>
            (At, Share, Who.Tap is null) == (at, share, who.Tap is null) && Who with { Tap = null } == who with { Tap = null };

        public void Place(Vector2 picture, float height)
        {
            var size = Who.IsFree ? new Vector2(PlaceSize) : new Vector2(height * 0.8f, height);
            // Nobody is cut in half by the edge.
            var room = Math.Min(size.X * 0.45f, picture.X / 2);
            var feet = new Vector2(Math.Clamp(At.X * picture.X, room, picture.X - room), (1 - At.Y) * picture.Y);
            Node.Rect!.Place(feet - new Vector2(size.X / 2, size.Y), size);
            Signs.Rect!.Place(feet - new Vector2(size.X / 2, size.Y), size);
            var touch = Who.IsFree ? size : Vector2.Min(size, picture * new Vector2(0.165f, 0.155f));
            reach?.Place(new Vector2((size.X - touch.X) / 2, size.Y - touch.Y), touch);
            if (Who.Look is null)
                return;
            body.AnchorMin = body.AnchorMax = new Vector2(0.5f, 0);
            body.SizeDelta = new Vector2(FigureView.SideFor(Who.Look, height));
        }

        static Label Written(string text, float size, Color color)
        {
            var label = Text("", size, color).Bold().Centered().Outlined();
            label.Text = text;
            label.Node.Active = text != "";
            label.Wraps = false;
            return label;
        }

        static Label Above(Label mark)
        {
            mark.Pin(0.5f, 1, 0, 4);
            mark.Node.Rect!.Pivot = new Vector2(0.5f, 0);
            return mark;
        }
    }
}
