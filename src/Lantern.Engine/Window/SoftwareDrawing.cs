namespace Lantern.Engine.Window;

/// <summary>Recognises drawing without a graphics card. The processor then fills every pixel, which leaves it little time for anything else.</summary>
static class SoftwareDrawing
{
    /// <summary>Maximum number of frames per second.</summary>
    public const int MaxFrameRate = 30;

    static readonly string[] drivers = ["llvmpipe", "softpipe", "SwiftShader", "Software Rasterizer", "GDI Generic", "Basic Render"];

    /// <summary>Returns whether the driver with this name draws without a graphics card.</summary>
    public static bool IsDoneBy(string driver) => drivers.Any(name => driver.Contains(name, StringComparison.OrdinalIgnoreCase));
}
