namespace Lantern.Engine.Text;

/// <summary>The value of a sprite tag: the number of a picture, or an animation from First to Last with this many pictures per second.</summary>
readonly record struct TextSpriteTag(int First, int Last = 0, float PicturesPerSecond = 0)
{
    public bool IsAnimated => Last > First && PicturesPerSecond > 0;

    public int PictureAt(double seconds) => IsAnimated ? First + (int)(seconds * PicturesPerSecond % (Last - First + 1)) : First;
}
