namespace Lantern.Engine.Text;

/// <summary>The value of a sprite tag: the number of a picture, or an animation from First to Last with this many pictures per second.</summary>
readonly record struct TextSpriteTag(int First, int Last = 0, float PerSecond = 0)
{
    public bool IsAnimated => Last > First && PerSecond > 0;

    public int At(double seconds) => IsAnimated ? First + (int)(seconds * PerSecond % (Last - First + 1)) : First;
}
