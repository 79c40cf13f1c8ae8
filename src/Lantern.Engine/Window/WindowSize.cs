namespace Lantern.Engine.Window;

/// <summary>How large the window opens: as it is asked to, or as large as the screen allows in the same proportions.</summary>
static class WindowSize
{
    /// <summary>As the game is drawn.</summary>
    public const int Width = 1080, Height = 1920;


    /// <summary>Room for the title bar and the window's frame.</summary>
    const int FrameWidth = 16, FrameHeight = 48;

    public static (int Width, int Height) Fit((int Width, int Height) wish, (int Width, int Height)? screen)
    {
        if (screen is not { } room)
            return wish;
        var scale = Math.Min((room.Width - FrameWidth) / (float)wish.Width, (room.Height - FrameHeight) / (float)wish.Height);
        return scale >= 1 ? wish : (Math.Max(1, (int)(wish.Width * scale)), Math.Max(1, (int)(wish.Height * scale)));
    }
}
