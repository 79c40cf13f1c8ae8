namespace Lantern.Engine.Window;

/// <summary>Without a graphics card the processor fills every pixel, which leaves little of it for all else.</summary>
static class SoftwareDrawing
{
    /// <summary>Frames a second at most.</summary>
    public const int FrameRate = 30;

    static readonly string[] drivers = ["llvmpipe", "softpipe", "SwiftShader", "Software Rasterizer", "GDI Generic", "Basic Render"];

    /// <summary>By the name that the driver gives itself.</summary>
    public static bool IsDoneBy(string driver) => drivers.Any(name => driver.Contains(name, StringComparison.OrdinalIgnoreCase));
}
