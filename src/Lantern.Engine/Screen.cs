namespace Lantern.Engine;

/// <summary>The size of the picture in pixels. A window keeps it up to date; without a window it stays as it was last set.</summary>
public sealed class Screen
{
    public int Width { get; private set; } = 1080;
    public int Height { get; private set; } = 1920;

    /// <summary>Target frame rate of the window, in frames per second.</summary>
    public int FrameRate { get; set; } = 60;

    /// <summary>Height divided by width. A window without a size, such as a minimised one, counts as 1080 x 1920.</summary>
    public float Ratio => Width > 0 && Height > 0 ? Height / (float)Width : 1920 / 1080f;

    public event Action? Resized;

    public void Resize(int width, int height)
    {
        if (width == Width && height == Height)
            return;
        Width = width;
        Height = height;
        Resized?.Invoke();
    }
}
