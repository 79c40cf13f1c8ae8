using System.Diagnostics.CodeAnalysis;
using Lantern.Engine.Drawing;

namespace Lantern.Engine.Text;

/// <summary>The pictures that texts can show with the tag "sprite", by number. The game fills the table when it starts.</summary>
public sealed class TextSprites
{
    static readonly int slot = App.NewSlot();

    /// <summary>Height of a picture, for a font size of 1.</summary>
    internal const float Height = 1.2f;

    /// <summary>Space on the left and right of a picture, for a font size of 1.</summary>
    internal const float Margin = 0.06f;

    readonly Dictionary<int, (Sprite Sprite, Color Tint)> sprites = [];

    public static TextSprites Current => Of(App.Current);

    /// <summary>Adds a picture. The tint is for silhouettes; pictures with colours of their own need none.</summary>
    public void Set(int number, Sprite sprite, Color? tint = null) => sprites[number] = (sprite, tint ?? Color.White);

    public bool Has(int number) => sprites.ContainsKey(number);

    internal static TextSprites Of(App app) => (TextSprites)(app.Slot(slot) ??= new TextSprites());

    /// <summary>Returns the width of a picture with its margins, for a font size of 1; 0 if there is no such picture.</summary>
    internal float WidthOf(int number) =>
        TryGet(number, out var sprite, out _) ? Height * sprite.Width / sprite.Height + 2 * Margin : 0;

    internal bool TryGet(int number, [NotNullWhen(true)] out Sprite? sprite, out Color tint)
    {
        var found = sprites.TryGetValue(number, out var entry);
        (sprite, tint) = entry;
        return found;
    }
}
