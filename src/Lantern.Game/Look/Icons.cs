using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.Look;

/// <summary>
/// The icons of assets/icons, by file name. Each is read on first use, painted white at the size shown, and tinted by the image that shows it.
/// tools/icon.mjs adds more.
/// </summary>
public static class Icons
{
    const int SideLength = 512;

    static readonly Lock spritesLock = new();
    static readonly Dictionary<string, Sprite> sprites = [];

    public static Sprite Get(string name)
    {
        lock (spritesLock)
        {
            if (!sprites.TryGetValue(name, out var sprite))
                sprites.Add(name, sprite = Load(name));
            return sprite;
        }
    }

    /// <summary>Returns the icon of a hero with this skin, or null if the job is unknown.</summary>
    public static Sprite? OfHero(int job, int skin) =>
        ScriptObjectManager.GetInstance().GetJobTemplate(job) is { } template ? Get(template.GetIcon(skin)) : null;

    /// <summary>Returns the outline of an icon, 512 units wide and high, with its origin in the upper left corner.</summary>
    public static SKPath ReadOutline(string name)
    {
        var file = Assets.PathOf($"icons/{name}.svg");
        if (!File.Exists(file))
            throw new FileNotFoundException($"There is no icon '{name}' in assets/icons: 'node tools/icon.mjs {name}' adds it.", file);
        var svg = File.ReadAllText(file);
        var start = svg.IndexOf(" d=\"", StringComparison.Ordinal) + 4;
        return SKPath.ParseSvgPathData(svg[start..svg.IndexOf('"', start)]) ?? throw new InvalidDataException($"The icon '{name}' is damaged.");
    }

    static Sprite Load(string name)
    {
        var path = ReadOutline(name);
        return new Sprite(name, SideLength, SideLength, canvas =>
        {
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
            canvas.DrawPath(path, paint);
        });
    }
}
