/*
 * Turns a text file into a Cutout, one drawing command per line, and caches the result by name.
 * Read creates an instance whose cutout and list of mistakes are filled by the two Parse methods:
 * the outer one walks through the lines of a file, the inner one carries out a single line. A word
 * that names a shared drawing leads back into the outer Parse with a transform, so both files draw
 * into the same cutout. Only a reading without mistakes returns it.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>
/// Reads the drawing of a figure from assets/figures when it is first needed. The README there describes the format. If several lines contain mistakes,
/// they are reported together.
/// </summary>
public sealed class FigureFile
{
    /// <summary>
    /// Callers of Get with the same name receive the same Cutout. If reading throws, nothing is
    /// stored and the next call reads the file again.
    /// </summary>
    static readonly ConcurrentDictionary<string, Cutout> figures = [];

    readonly Func<string, string[]?> readLines;
    readonly Cutout cutout = new();
    readonly List<string> mistakes = [];

    FigureFile(Func<string, string[]?> readLines) => this.readLines = readLines;

    /// <summary>Returns a figure by its file name below assets/figures, without the extension.</summary>
    public static Cutout Get(string name) => figures.GetOrAdd(name, static name => Read(name, Load));

    /// <param name="readLines">Returns the lines of a file, or null if it doesn't exist.</param>
    public static Cutout Read(string name, Func<string, string[]?> readLines)
    {
        var file = new FigureFile(readLines);
        file.Parse(name, null);
        // A cutout that is incomplete because of a bad line never gets out, since each such line
        // has left an entry in the list.
        return file.mistakes.Count == 0 ? file.cutout : throw new InvalidDataException(string.Join('\n', file.mistakes));
    }

    /// <summary>
    /// Null for a missing file is also how a word is tested for being a shared drawing.
    /// </summary>
    static string[]? Load(string name) => Assets.PathOf($"figures/{name}.txt") is var path && File.Exists(path) ? File.ReadAllLines(path) : null;

    /// <param name="transform">Position, scale and rotation of a drawing from the folder parts, which figures share; null for the figure's own file.</param>
    void Parse(string name, Transform? transform)
    {
        if (readLines(name) is not { } lines)
        {
            mistakes.Add($"There is no assets/figures/{name}.txt.");
            return;
        }
        // The try block lies inside the loop, so a malformed line costs only itself and the
        // following ones are still checked.
        for (var i = 0; i < lines.Length; i++)
            try
            {
                var line = new FigureFileLine(lines[i]);
                if (line.IsEmpty || lines[i].StartsWith('#'))
                    continue;
                Parse(line, transform);
            }
            catch (FormatException error)
            {
                mistakes.Add($"assets/figures/{name}.txt, line {i + 1}: {error.Message}");
            }
    }

    void Parse(FigureFileLine line, Transform? transform)
    {
        var word = line.Word();
        switch (word)
        {
            case "height": cutout.Height = line.Number(); break;
            case "accent": cutout.Accent = Color.FromHex(line.Word()); break;
            // Arguments are evaluated from left to right, so their order here is the order of the
            // words in the file. This holds for all cases.
            case "joint": cutout.AddJoint(line.Joint(), line.Joint(), line.Number(), line.Number(), line.Number(0)); break;
            case "soft": cutout.AddSoftJoint(line.Joint(), line.Joint(), line.Number(), line.Number(), line.Number(), line.Number()); break;
            case "on": cutout.BeginPart(line.Joint()); break;
            // Degrees are added to those of the placement, not to an earlier turn: in a drawing
            // placed at 30, "turn 72" gives 102 and a following "turn 144" gives 174.
            case "turn" when transform is { } outer: SetTransform(outer with { Degrees = outer.Degrees + line.Number() }); break;
            case "leather": cutout.Add(Contour.Closed(line.Points()), Ink.Leather); break;
            case "shade": cutout.Add(Contour.Closed(line.Points()), Ink.Shade); break;
            case "pane": cutout.Add(Contour.Closed(line.Points()), Ink.Pane); break;
            case "light": cutout.Add(Contour.Closed(line.Points()), Ink.Light); break;
            case "cut": Stroke(Ink.Cut, line.Number(), Contour.Open(line.Points())); break;
            case "stick": Stroke(Ink.Stick, line.Number(), Contour.Open(line.Points())); break;
            case "limb": cutout.Add(Contour.Limb(line.Number(), line.Number(), line.Number(), line.Number(), line.Number(), line.Number()), Ink.Leather); break;
            case "band": cutout.Add(Contour.Band(line.Points()), Ink.Leather); break;
            case "plates": Stroke(Ink.Cut, line.Number(), Contour.Plates(line.Number(), line.Points())); break;
            case "spikes": cutout.Add(Contour.Spikes(line.Number(), line.Points()), Ink.Leather); break;
            case "disc": cutout.Add(Disc(ref line), Ink.Leather); break;
            case "shade-disc": cutout.Add(Disc(ref line), Ink.Shade); break;
            case "pane-disc": cutout.Add(Disc(ref line), Ink.Pane); break;
            case "light-disc": cutout.Add(Disc(ref line), Ink.Light); break;
            case "ring": Stroke(Ink.Cut, line.Number(), Disc(ref line)); break;
            case "scales": AddScales(line.Number(), line.Number(), line.Number(), line.Number()); break;
            // Requiring a null transform keeps shared drawings from including others, or
            // themselves without end.
            case var _ when transform is null && readLines($"parts/{word}") is not null:
                ParseSharedDrawing(word, new Transform(line.Number(), line.Number(), line.Number(1), line.Number(0)));
                break;
            default: throw new FormatException($"'{word}' is neither a word for figures nor a part of them.");
        }
        // Reports surplus words after commands with a fixed number of values; Points leaves
        // nothing over.
        line.CheckEnd();
    }

    void ParseSharedDrawing(string name, Transform transform)
    {
        SetTransform(transform);
        Parse($"parts/{name}", transform);
        // Undoes the placement and any turn, so that the next lines of the figure's own file are
        // drawn unmoved.
        SetTransform(new Transform(0, 0, 1, 0));
    }

    void SetTransform(Transform transform) => cutout.SetTransform(transform.X, transform.Y, transform.Size, transform.Degrees);

    /// <summary>
    /// The width comes before the path because Points consumes the rest of the line.
    /// </summary>
    void Stroke(Ink ink, float width, SKPath path) => cutout.Add(path, ink, width);

    /// <summary>
    /// Takes the line by reference; with a copy, the caller's CheckEnd would find the numbers still
    /// unread.
    /// </summary>
    static SKPath Disc(ref FigureFileLine line) => Contour.Disc(line.Number(), line.Number(), line.Number(), line.Number(0));

    /// <summary>Fills a rectangle with rows of fish scales. Every second row is shifted by half the width of a scale.</summary>
    void AddScales(float left, float right, float bottom, float top)
    {
        const float Size = 4.6f;
        var row = 0;
        for (var y = bottom; y <= top; y += Size * 0.72f, row++)
            for (var x = left + row % 2 * Size / 2; x + Size <= right + 0.01f; x += Size)
            {
                cutout.SetTransform(x + Size / 2, y, 1);
                Stroke(Ink.Cut, 0.5f, Contour.Open("-2.3 1.6 -1.6 -0.6 0 -1.5 1.6 -0.6 2.3 1.6"));
            }
        cutout.SetTransform(0, 0, 1);
    }

    readonly record struct Transform(float X, float Y, float Size, float Degrees);
}
