namespace Lantern.Engine.Window;

/// <summary>How large the window opens: as the game is drawn, or as large as the screen allows in the same proportions.</summary>
static class WindowSize
{
    public const int Width = 1080, Height = 1920;

    /// <summary>Room for the title bar and the window's frame.</summary>
    const int FrameWidth = 16, FrameHeight = 48;

    public static (int Width, int Height) Fit((int Width, int Height)? screen)
    {
        if (screen is not { } room)
            return (Width, Height);
        var scale = Math.Min((room.Width - FrameWidth) / (float)Width, (room.Height - FrameHeight) / (float)Height);
        return scale >= 1 ? (Width, Height) : (Math.Max(1, (int)(Width * scale)), Math.Max(1, (int)(Height * scale)));
    }
}
