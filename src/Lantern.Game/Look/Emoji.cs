using System.Globalization;
using System.Xml.Linq;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.Look;

/// <summary>
/// The emoji of assets/emoji that players can put into their texts. Texts refer to an emoji by the number in its file name, which also determines the order
/// in the menu. Each path in a file has its own colour.
/// </summary>
public static class Emoji
{
    const int SideLength = 512;

    static readonly Lazy<IReadOnlyList<(int Number, Sprite Sprite)>> all = new(static () =>
        [.. Directory.EnumerateFiles(Assets.PathOf("emoji"), "*.svg").Select(Load).OrderBy(static emoji => emoji.Number)]);

    public static IReadOnlyList<(int Number, Sprite Sprite)> All => all.Value;

    static (int Number, Sprite Sprite) Load(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        var paths = XDocument.Load(file).Descendants().Where(static element => element.Name.LocalName == "path")
            .Select(static path => (Color: SKColor.Parse(path.Attribute("fill")!.Value), Path: Read(path.Attribute("d")!.Value))).ToList();
        return (int.Parse(name[..name.IndexOf('-')], CultureInfo.InvariantCulture), new Sprite(name, SideLength, SideLength, canvas =>
        {
            foreach (var (color, path) in paths)
            {
                using var paint = new SKPaint { Color = color, IsAntialias = true };
                canvas.DrawPath(path, paint);
            }
        }));
    }

    static SKPath Read(string outline)
    {
        var path = SKPath.ParseSvgPathData(outline) ?? throw new InvalidDataException("An emoji is damaged.");
        path.FillType = SKPathFillType.EvenOdd;
        return path;
    }
}
