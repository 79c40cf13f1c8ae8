/*
 * Draws one fighter or free party slot of the poster, as two separate nodes: one for the body or
 * plus sign, one for the texts. The poster creates a figure when a group changes, parents all body
 * nodes first and the text nodes after them, and must destroy both together. Position and size are
 * set only in the layout pass, through Arrange. When the same group is shown again, LooksLike
 * decides whether the figure can stay and merely receive new data.
 */
using System.Numerics;
using Lantern.Game.Combat.Show;

namespace Lantern.Game.World;

public sealed partial class Poster
{
    sealed class Figure
    {
        const float FreeSlotSize = 92;

        readonly Rect body;
        readonly StackLayout texts;

        public Figure(PosterFigure data, bool isLeft, Vector2 feetPosition, float scale, bool isAnimated)
        {
            (Data, IsLeft, FeetPosition, Scale) = (data, isLeft, feetPosition, scale);
            body = Layer();
            body.Pivot = new Vector2(0.5f, 0);
            if (data.Look is not null)
            {
                var view = body.Node.AddComponent<FigureView>();
                view.IsAnimated = isAnimated;
                view.Color = data.IsShadow ? Theme.Night : Color.White;
                view.Look = data.Look;
                // Mirrors opponents to face the heroes. Only the body is flipped, so the texts
                // stay readable.
                body.Node.Scale = new Vector2(isLeft ? 1 : -1, 1);
            }
            Node = Layer(body).Named("Figure");
            TextNode = Layer().Named("Signs");
            Node.Rect!.Pivot = TextNode.Rect!.Pivot = new Vector2(0.5f, 0);
            if (data.IsFree)
                Icon("plus", 40, Theme.Paper).Pin(0.5f, 0.5f).Node.SetParent(Node.Rect.Background(Theme.Glass with { Radius = 999 }));
            texts = Column(CreateLabel(data.Name, 26, data.NameColor).Verbatim(), CreateLabel(data.Subtitle, 22, Theme.MutedPaper)).Spacing(0)
                .Aligned(Align.Start, Align.Center).Pin(0.5f, 0);
            texts.Node.Rect!.Pivot = new Vector2(0.5f, 1);
            texts.Node.SetParent(TextNode);
            if (data.Mark != "")
                PutAbove(CreateLabel(data.Mark, 36, Theme.Paper)).Node.SetParent(TextNode);
            // Where figures overlap, the one in front gets the tap.
            if (data.Tap is not null)
                Pressable(Node, () => Data.Tap?.Invoke());
        }

        /// <summary>
        /// Replaced only by data that passes LooksLike, since nothing is rebuilt here. The tap
        /// handler reads it at the time of the tap and so runs the newest action.
        /// </summary>
        public PosterFigure Data { get; set; }
        public bool IsLeft { get; }

        /// <summary>Where the feet are, as shares of the picture from its lower left corner.</summary>
        public Vector2 FeetPosition { get; }

        /// <summary>The scale of the figure, below 1 in a crowd.</summary>
        public float Scale { get; }
        public Node Node { get; }

        /// <summary>The texts about the figure. They are drawn over all figures.</summary>
        public Node TextNode { get; }

        /// <summary>
        /// Tap actions are left out of the comparison because callers may pass a new delegate each
        /// time. Whether there is one still counts, as the constructor makes the node pressable
        /// only then.
        /// </summary>
        public bool LooksLike(PosterFigure data, Vector2 feetPosition, float scale) =>
            (FeetPosition, Scale, Data.Tap is null) == (feetPosition, scale, data.Tap is null) && Data with { Tap = null } == data with { Tap = null };

        /// <param name="x">Where the feet are, as a share of the picture's width.</param>
        public void Arrange(Vector2 pictureSize, float x, float height)
        {
            var size = Data.IsFree ? new Vector2(FreeSlotSize) : new Vector2(height * 0.8f, height);
            // Keeps the figure away from the edge, so that it isn't cut off.
            var margin = Math.Min(size.X * 0.45f + Theme.Gap, pictureSize.X / 2);
            // Shares count upwards but bounds count downwards: feet at 0.13 in a picture 900 high
            // land at 783. The margin is at most half the width, otherwise Math.Clamp would throw
            // in a narrow picture.
            var feet = new Vector2(Math.Clamp(x * pictureSize.X, margin, pictureSize.X - margin), (1 - FeetPosition.Y) * pictureSize.Y);
            Node.Rect!.SetBounds(feet - new Vector2(size.X / 2, size.Y), size);
            TextNode.Rect!.SetBounds(feet - new Vector2(size.X / 2, size.Y), size);
            // Keeps the texts inside the picture as well.
            var halfWidth = Math.Min(texts.Measure(pictureSize.X).X / 2 + Theme.Margin, pictureSize.X / 2);
            // The offset is relative to the feet: with feet at 60 and a half width of 100, the
            // texts move 40 to the right.
            texts.Node.Rect!.Position = new Vector2(Math.Clamp(feet.X, halfWidth, pictureSize.X - halfWidth) - feet.X, 0);
            if (Data.Look is null)
                return;
            body.AnchorMin = body.AnchorMax = new Vector2(0.5f, 0);
            body.SizeDelta = new Vector2(FigureView.SizeFor(Data.Look, height));
        }

        static Label CreateLabel(string text, float size, Color color)
        {
            var label = Text("", size, color).Bold().Centered().Outlined();
            label.Text = text;
            label.Node.Active = text != "";
            label.Wraps = false;
            return label;
        }

        static Label PutAbove(Label mark)
        {
            mark.Pin(0.5f, 1, 0, 4);
            mark.Node.Rect!.Pivot = new Vector2(0.5f, 0);
            return mark;
        }
    }
}
