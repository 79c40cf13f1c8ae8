namespace Lantern.Engine.Text;

/// <summary>The picture number of a tag; an animated one runs from First to Last, so many pictures a second.</summary>
readonly record struct TextSpriteTag(int First, int Last = 0, float PerSecond = 0)
{
    public bool IsAnimated => Last > First && PerSecond > 0;

    public int At(double seconds) => IsAnimated ? First + (int)(seconds * PerSecond % (Last - First + 1)) : First;
}
