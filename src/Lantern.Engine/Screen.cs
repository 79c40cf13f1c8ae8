namespace Lantern.Engine;

/// <summary>The picture's size in pixels. A window keeps it up to date; without one it is what was last set.</summary>
public sealed class Screen
{
    public int Width { get; private set; } = 1080;
    public int Height { get; private set; } = 1920;

    /// <summary>Frames a second that the window aims for.</summary>
    public int FrameRate { get; set; } = 60;

    /// <summary>Height to width. A minimised window keeps the proportions of a phone.</summary>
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
