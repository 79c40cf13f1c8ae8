namespace Lantern.Game.Look;

/// <summary>Shows progress as a row of lanterns, of which some are lit.</summary>
public sealed class LampRow : Component
{
    static readonly Color flame = Color.FromHex("#FFD58A");

    Image[] lamps = [];
    Color unlitColor;

    /// <summary>Number of lit lanterns, from the left.</summary>
    public int Lit
    {
        set
        {
            for (var i = 0; i < lamps.Length; i++)
                lamps[i].Color = i < value ? flame : unlitColor;
        }
    }

    internal void Init(Image[] lamps, Color unlitColor)
    {
        (this.lamps, this.unlitColor) = (lamps, unlitColor);
        Lit = 0;
    }
}
