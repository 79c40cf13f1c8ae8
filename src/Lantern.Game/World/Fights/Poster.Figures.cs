using System.Numerics;
using Lantern.Game.Combat.Show;

namespace Lantern.Game.World;

public sealed partial class Poster
{
    sealed class Figure
    {
        const float PlaceSize = 92;

        readonly Rect body;
        readonly StackLayout texts;

        public Figure(PosterFigure who, bool isLeft, Vector2 at, float share, bool isAlive)
        {
            (Who, IsLeft, At, Scale) = (who, isLeft, at, share);
            body = Layer();
            body.Pivot = new Vector2(0.5f, 0);
            if (who.Look is not null)
            {
                var view = body.Node.AddComponent<FigureView>();
                view.IsAnimated = isAlive;
                view.Color = who.IsShadow ? Theme.Night : Color.White;
                view.Look = who.Look;
                body.Node.Scale = new Vector2(isLeft ? 1 : -1, 1);
            }
            Node = Layer(body).Named("Figure");
            Signs = Layer().Named("Signs");
            Node.Rect!.Pivot = Signs.Rect!.Pivot = new Vector2(0.5f, 0);
            if (who.IsFree)
                Icon("plus", 40, Theme.Paper).Pin(0.5f, 0.5f).Node.SetParent(Node.Rect.On(Theme.Glass with { Radius = 999 }));
            texts = Column(Written(who.Name, 26, who.NameColor).Plain(), Written(who.Line, 22, Theme.MutedPaper)).Spacing(0)
                .Aligned(Align.Start, Align.Center).Pin(0.5f, 0);
            texts.Node.Rect!.Pivot = new Vector2(0.5f, 1);
            texts.Node.SetParent(Signs);
            if (who.Mark != "")
                Above(Written(who.Mark, 36, Theme.Paper)).Node.SetParent(Signs);
            // Where figures overlap, the one in front gets the tap.
            if (who.Tap is not null)
                Press(Node, () => Who.Tap?.Invoke());
        }

        public PosterFigure Who { get; set; }
        public bool IsLeft { get; }

        /// <summary>Where the feet are, as shares of the picture from its lower left corner.</summary>
        public Vector2 At { get; }

        /// <summary>The scale of the figure, below 1 in a crowd.</summary>
        public float Scale { get; }
        public Node Node { get; }

        /// <summary>The texts about the figure. They are drawn over all figures.</summary>
        public Node Signs { get; }

        public bool LooksLike(PosterFigure who, Vector2 at, float share) =>
            (At, Scale, Who.Tap is null) == (at, share, who.Tap is null) && Who with { Tap = null } == who with { Tap = null };

        public void Place(Vector2 picture, float height)
        {
            var size = Who.IsFree ? new Vector2(PlaceSize) : new Vector2(height * 0.8f, height);
            // Keeps the figure away from the edge, so that it isn't cut off.
            var room = Math.Min(size.X * 0.45f, picture.X / 2);
            var feet = new Vector2(Math.Clamp(At.X * picture.X, room, picture.X - room), (1 - At.Y) * picture.Y);
            Node.Rect!.SetBounds(feet - new Vector2(size.X / 2, size.Y), size);
            Signs.Rect!.SetBounds(feet - new Vector2(size.X / 2, size.Y), size);
            // Keeps the texts inside the picture as well.
            var half = Math.Min(texts.Measure(picture.X).X / 2 + Theme.SmallGap, picture.X / 2);
            texts.Node.Rect!.Position = new Vector2(Math.Clamp(feet.X, half, picture.X - half) - feet.X, 0);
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
