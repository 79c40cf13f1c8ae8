namespace Lantern.Game.Look;

/// <summary>How far something has come, as lanterns on a string.</summary>
public sealed class LampString : Component
{
    static readonly Color flame = Color.FromHex("#FFD58A");

    Image[] lamps = [];
    Color dark;

    /// <summary>So many from the left.</summary>
    public int Lit
    {
        set
        {
            for (var i = 0; i < lamps.Length; i++)
                lamps[i].Color = i < value ? flame : dark;
        }
    }

    internal void Hang(Image[] lamps, Color dark)
    {
        (this.lamps, this.dark) = (lamps, dark);
        Lit = 0;
    }
}
