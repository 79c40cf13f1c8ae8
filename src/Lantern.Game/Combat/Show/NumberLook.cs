using SkiaSharp;

namespace Lantern.Game.Combat.Show;

/// <summary>The look of the numbers of one colour.</summary>
/// <param name="Size">Height of a digit in world units.</param>
/// <param name="Seconds">How long a number is shown.</param>
readonly record struct NumberLook(Color Top, Color Bottom, float Size, float Seconds, string Sign = "")
{
    /// <summary>In the order of <see cref="DamageNumberColor"/>.</summary>
    static readonly NumberLook[] looks =
    [
        new(Color.FromHex("#FFFFFF"), Color.FromHex("#E8DCC4"), 0.36f, 0.75f),
        new(Color.FromHex("#FFF3B0"), Color.FromHex("#FFAE2A"), 0.58f, 0.95f),
        new(Color.FromHex("#C9C3B4"), Color.FromHex("#A09A8C"), 0.27f, 0.6f),
        new(Color.FromHex("#E6DCC0"), Color.FromHex("#C8AE78"), 0.33f, 0.7f),
        new(Color.FromHex("#D8FFB4"), Color.FromHex("#62D23A"), 0.28f, 0.65f, "+"),
        new(Color.FromHex("#D0ECFF"), Color.FromHex("#4FA8E8"), 0.28f, 0.7f, "+"),
        new(Color.FromHex("#F0FBFF"), Color.FromHex("#8FD8F0"), 0.3f, 0.7f, "+"),
        new(Color.FromHex("#FFC0AC"), Color.FromHex("#F0553C"), 0.34f, 0.75f),
        new(Color.FromHex("#FFD0A0"), Color.FromHex("#FF3A22"), 0.54f, 0.95f),
        new(Color.FromHex("#FFB09C"), Color.FromHex("#E8402C"), 0.42f, 0.9f),
        new(Color.FromHex("#FFE0A8"), Color.FromHex("#FF8A2A"), 0.42f, 0.9f),
    ];

    /// <summary>Returns whether numbers of this colour stay where the fight puts them, instead of above the figure: gains, and grey numbers.</summary>
    public static bool KeepsPosition(DamageNumberColor color) => color
        is DamageNumberColor.Gray or DamageNumberColor.LTGray or DamageNumberColor.Green or DamageNumberColor.Blue or DamageNumberColor.LTBlue;

    public static NumberLook Of(DamageNumberColor color) => looks[(int)color];

    /// <summary>Whether the number belongs to a critical hit. It then pops up large and rises less.</summary>
    public bool IsCritical => Size > 0.5f;

    public bool IsGain => Sign != "";

    public SKColor OutlineColor => Sk(Color.Lerp(Bottom, Theme.Night, 0.86f));

    public SKShader Gradient(float height) =>
        SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, height), [Sk(Top), Sk(Bottom)], SKShaderTileMode.Clamp);

    static SKColor Sk(Color color) => new((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255));
}
