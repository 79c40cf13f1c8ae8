namespace Lantern.Engine.Drawing;

/// <summary>Draws the scene on a screen. A program without a renderer runs the same, but can't be seen.</summary>
public interface IRenderer
{
    void Draw(App app);
}
