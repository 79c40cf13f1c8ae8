/*
 * Measures what the engine's scene costs on top of the bare drawing of its quads. Comparison opens
 * a small window and does all its work in a single call of Draw: it fills a scene, renders one
 * frame, copies the resulting quads and then times both ways of drawing in turn. Both use the same
 * graphics device and texture pages, so the ratio shows mainly the work of the scene itself.
 * FrameCost reads that ratio after the window has closed.
 */
using System.Numerics;
using Lantern.Engine;
using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;
using Lantern.Engine.Text;
using Lantern.Engine.Widgets;
using Lantern.Engine.Window;
using Lantern.Game.Look;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Vector2 = System.Numerics.Vector2;
using Vector3 = System.Numerics.Vector3;

namespace Lantern.Bench;

/// <summary>Compares the time of frames of a scene with that of drawing the same quads directly.</summary>
sealed class FrameCost : Benchmark
{
    const int Sprites = 2000, Labels = 150, Panels = 40;

    public override string Meaning =>
        $"a frame of {Sprites:N0} moving sprites, {Labels} labels and {Panels} panels to the same quads drawn by a bare sprite batch";
    public override double Limit => 1.6;

    public override double Measure()
    {
        using var comparison = new Comparison();
        // Blocks until Draw calls Exit. Ratio is 0 before that.
        comparison.Run();
        return comparison.Ratio;
    }

    sealed class Comparison : Microsoft.Xna.Framework.Game
    {
        const int Rounds = 40, FramesInRound = 20;

        /// <summary>Size of the window in pixels. It is small, because without a graphics card the processor would mostly fill pixels.</summary>
        const int Width = WindowBounds.Width / 20, Height = WindowBounds.Height / 20;

        readonly List<Node> moving = [];
        /// <summary>
        /// The quads of the scene's first frame, already converted for the sprite batch, so that
        /// DrawBare spends no time on conversion.
        /// </summary>
        readonly List<(Texture2D Page, XnaQuad Quad)> quads = [];
        SpriteBatch batch = null!;

        public Comparison()
        {
            _ = new GraphicsDeviceManager(this)
            {
                GraphicsProfile = GraphicsProfile.HiDef,
                PreferredBackBufferWidth = Width,
                PreferredBackBufferHeight = Height,
                SynchronizeWithVerticalRetrace = false,
            };
        }

        public double Ratio { get; private set; }

        /// <summary>
        /// The work happens here because the graphics device exists by now. Exit at the end keeps
        /// the window from drawing a second time.
        /// </summary>
        protected override void Draw(GameTime gameTime)
        {
            var atlas = new Atlas();
            var picture = new DrawList(atlas);
            var renderer = new SceneRenderer(GraphicsDevice, atlas, picture);
            using var app = new App { Renderer = renderer };
            app.Screen.Resize(Width, Height);
            Fill(app);
            batch = new SpriteBatch(GraphicsDevice);
            // This frame fills the draw list and the pages, which CopyQuads reads next.
            app.Frame();
            CopyQuads(renderer.Pages, picture);

            // One untimed round of each, so that compiling and first use of the driver don't
            // count.
            Draw(() => DrawScene(app));
            Draw(DrawBare);
            // The minimum of each, because the driver's threads don't do the same work in every round.
            var (scene, bare) = (double.MaxValue, double.MaxValue);
            for (var round = 0; round < Rounds; round++)
            {
                // Time multiplies by the relative speed of the machine, which cancels out in the
                // ratio.
                scene = Math.Min(scene, Time(() => Draw(() => DrawScene(app))));
                bare = Math.Min(bare, Time(() => Draw(DrawBare)));
            }
            Ratio = scene / bare;
            Exit();
        }

        /// <summary>
        /// Presents after each frame, so both ways of drawing bear the same cost for it.
        /// </summary>
        void Draw(Action draw)
        {
            for (var frame = 0; frame < FramesInRound; frame++)
            {
                draw();
                GraphicsDevice.Present();
            }
        }

        void Fill(App app)
        {
            app.Scene.Add<Camera>();
            var canvas = app.Scene.Add<Canvas>();
            for (var i = 0; i < Sprites; i++)
            {
                var sprite = app.Scene.Add<SpriteView>();
                sprite.Sprite = Icons.Get("spartan");
                // Neighbours in the list get different orders, from 0 to 6, so the order of
                // creation isn't the order of drawing.
                sprite.Order = i % 7;
                sprite.Node.Scale = new Vector2(0.15f);
                // 50 columns and 40 rows: x runs from -8 to 8.66 and y from -14 to 13.3.
                sprite.Node.LocalPosition = new Vector3(i % 50 * 0.34f - 8, i / 50 * 0.7f - 14, 0);
                moving.Add(sprite);
            }
            for (var i = 0; i < Panels; i++)
            {
                var panel = Node.WithRect("Panel");
                panel.Rect!.SizeDelta = new Vector2(200, 160);
                // 5 columns and 8 rows, with x from -420 to 420 and y from -700 to 700. The labels
                // below use the same columns, but 30 rows that are 50 apart.
                panel.Rect.Position = new Vector2(i % 5 * 210 - 420, i / 5 * 200 - 700);
                panel.AddComponent<Panel>().Style = Theme.Panel;
                canvas.Node.Add(panel);
            }
            for (var i = 0; i < Labels; i++)
            {
                var label = canvas.Node.Add<Label>();
                label.Text = $"伤害 {i * 37:N0}";
                label.Node.Rect!.SizeDelta = new Vector2(200, 40);
                label.Node.Rect.Position = new Vector2(i % 5 * 210 - 420, i / 5 * 50 - 700);
            }
        }

        /// <summary>
        /// Four vertices in a row make a quad, so quad 3 starts at vertex 12. Keeps the order of
        /// the batches, on which overlapping quads depend.
        /// </summary>
        void CopyQuads(TexturePages pages, DrawList list)
        {
            foreach (var part in list.Batches)
                for (var quad = part.FirstQuad; quad < part.FirstQuad + part.QuadCount; quad++)
                    quads.Add((pages[part.Page], XnaQuad.From(list.Vertices.AsSpan(quad * 4, 4), part.ToScreen, pages[part.Page].Width)));
        }

        void DrawScene(App app)
        {
            // Moves the sprites so that the scene can't reuse the last frame unchanged. After all
            // 820 frames they are only 0.82 units further right, so the picture stays comparable
            // to the copied quads.
            foreach (var node in moving)
                node.LocalPosition += new Vector3(0.001f, 0, 0);
            app.Frame();
        }

        void DrawBare()
        {
            GraphicsDevice.Clear(Microsoft.Xna.Framework.Color.Black);
            // Deferred draws in the order of the calls and thus keeps the order of the copied
            // quads.
            batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp);
            foreach (var (page, quad) in quads)
                batch.Draw(page, quad.Position, quad.Source, quad.Tint, 0, default, quad.Scale, SpriteEffects.None, 0);
            batch.End();
        }
    }

    readonly record struct XnaQuad(
        Microsoft.Xna.Framework.Vector2 Position, Microsoft.Xna.Framework.Vector2 Scale, Rectangle Source, Microsoft.Xna.Framework.Color Tint)
    {
        /// <summary>
        /// Reads only corners 1 and 3, which are opposite, and takes the tint of corner 1 for the
        /// whole quad. This suits quads that are upright on the screen and have one color. The
        /// single page size serves both axes, so pages have to be square.
        /// </summary>
        public static XnaQuad From(ReadOnlySpan<Vertex> corners, Matrix3x2 toScreen, int pageSize)
        {
            var upperLeft = Vector2.Transform(new Vector2(corners[1].Position.X, corners[1].Position.Y), toScreen);
            var lowerRight = Vector2.Transform(new Vector2(corners[3].Position.X, corners[3].Position.Y), toScreen);
            var sourceCorner = corners[1].Uv * pageSize;
            // At least one texel, because a quad that shows a single point of the page has size 0
            // and the division below would fail to give a usable scale. Such a quad of 200 x 160
            // pixels gets a source of 1 x 1 and a scale of (200, 160).
            var size = Vector2.Max(corners[3].Uv * pageSize - sourceCorner, Vector2.One);
            var scale = (lowerRight - upperLeft) / size;
            return new XnaQuad(
                new(upperLeft.X, upperLeft.Y), new(scale.X, scale.Y),
                new Rectangle((int)sourceCorner.X, (int)sourceCorner.Y, (int)size.X, (int)size.Y),
                new Microsoft.Xna.Framework.Color(corners[1].Color));
        }
    }
}
