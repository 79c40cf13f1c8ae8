namespace Lantern.Engine.Drawing;

/// <summary>Puts the scene on a screen. A program without one runs the same, unseen.</summary>
public interface IRenderer
{
    void Draw(App app);
}
