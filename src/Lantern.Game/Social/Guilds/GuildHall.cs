using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Game.Role;
using Proto;
using SkiaSharp;

namespace Lantern.Game.Social;

/// <summary>Picture of the guild's hall, with a lantern for each level and the members who are online.</summary>
sealed class GuildHall : Component
{
    const int MaxFigures = 5;

    /// <summary>Height of the hall unless it grows, and the height of its ground and its side margins as fractions of the hall.</summary>
    const float Height = 300, GroundHeight = 0.06f, SideMargin = 0.15f;

    static readonly Color farColor = Color.FromHex("#B87442").WithAlpha(0.8f), nearColor = Color.FromHex("#7A4630").WithAlpha(0.85f), bannerColor = Color.FromHex("#A03A2A");

    static readonly Sprite moonSprite = new("hall-light", 256, 256, static canvas =>
    {
        using var shader = SKShader.CreateRadialGradient(new SKPoint(128, 128), 128, [SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)],
            [0, 0.72f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, 256, 256, paint);
    });

    readonly List<HeroFigure> figures = [];
    LampRow lamps = null!;
    Rect figureLayer = null!;

    public int Level { set => lamps.Lit = value; }

    protected override void Wake() => GuildManager.GetInstance().members.items.Bind(this, ShowMembers);

    /// <summary>Shows the members of the first page who are online. Another page changes nothing.</summary>
    void ShowMembers(IReadOnlyList<GuildMemberValue> members)
    {
        if (GuildManager.GetInstance().members.paging.Value.Page > 1)
            return;
        var online = members.Where(static member => member.IsOnline).Take(MaxFigures).ToList();
        while (figures.Count < online.Count)
            figures.Add(figureLayer.Node.Add<HeroFigure>());
        for (var i = 0; i < figures.Count; i++)
        {
            figures[i].Node.Active = i < online.Count;
            if (i >= online.Count)
                continue;
            SetArea(figures[i], online.Count == 1 ? 0.5f : float.Lerp(SideMargin, 1 - SideMargin, i / (online.Count - 1f)), 0.58f, 0.29f);
            figures[i].SetData(online[i].RoleJobIndex, online[i].RoleSkinIndex);
        }
    }

    /// <summary>Sets the position and size of a block, as fractions of the hall: the horizontal centre, height, width and distance from the bottom.</summary>
    static T SetArea<T>(T block, float x, float height, float width, float bottom = GroundHeight) where T : Component
    {
        block.Stretch();
        var rect = block.Node.Rect!;
        (rect.AnchorMin, rect.AnchorMax) = (new Vector2(x - width / 2, bottom), new Vector2(x + width / 2, bottom + height));
        return block;
    }

    protected override Node Build()
    {
        var moon = Icon("", 0, Color.FromHex("#FFE6B8").WithAlpha(0.75f));
        moon.Sprite = moonSprite;
        lamps = LampRow(GuildRules.HighestLevel, Theme.Night.WithAlpha(0.5f)).Stretch();
        var lampRect = lamps.Node.Rect!;
        (lampRect.AnchorMin, lampRect.Pivot, lampRect.SizeDelta, lampRect.Position) =
            (new Vector2(0, 1), new Vector2(0.5f, 1), new Vector2(-Theme.Margin, 70), new Vector2(0, -Theme.SmallGap));
        var hall = Layer(
            SetArea(moon, 0.5f, 0.72f, 0.9f, 0.18f),
            SetArea(Icon("far-pagoda", 0, farColor), 0.5f, 0.68f, 0.8f),
            SetArea(Icon("old-pine", 0, nearColor), 0.1f, 0.6f, 0.5f),
            SetArea(Icon("lantern-tree", 0, nearColor), 0.88f, 0.66f, 0.5f),
            Icon("vertical-banner", 130, bannerColor).Pin(0.27f, 1, 0, -74),
            Icon("vertical-banner", 130, bannerColor).Pin(0.73f, 1, 0, -74),
            figureLayer = Layer().Stretch(),
            lamps).Height(Height).Background(Theme.FigureBox);
        hall.Node.AddComponent<ClipToRect>();
        return hall;
    }
}
