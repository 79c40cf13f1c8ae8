namespace Lantern.Engine.Drawing;

/// <summary>Draws the scene of a program. Without a renderer, the program runs in the same way, but nothing is drawn.</summary>
public interface IRenderer
{
    void Draw(App app);
}
