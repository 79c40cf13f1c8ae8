namespace Lantern.Game.Foundation.Audio;

/// <summary>Numbers of the effects that views play, as indices into <see cref="SoundLibrary.Effects"/>.</summary>
public static class SoundNumber
{
    public const int Curtain = 4, Open = 5, Use = 6, Press = 7, Close = 8, Tap = 9, Coin = 10, Summon = 11;
}
