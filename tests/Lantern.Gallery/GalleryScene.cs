namespace Lantern.Gallery;

/// <summary>
/// Base class of the gallery's scenes: a view, filled with data as a player would see it. The program finds the scenes by itself; new ones go into the folder
/// Scenes.
/// </summary>
public abstract class GalleryScene
{
    public string Name => GetType().Name;

    /// <summary>Seconds until the view has settled and the picture is taken.</summary>
    public virtual float PictureSeconds => 0.1f;

    /// <summary>Whether this is a main view, which is also photographed in a wide window.</summary>
    public virtual bool IsAlsoBroad => false;

    /// <summary>Whether the texts change with the display language. False for texts that are set once, such as those of a mail.</summary>
    public virtual bool FollowsLanguage => true;

    /// <summary>
    /// Adds the view to <paramref name="canvas"/>, the root of all views. A stage and its figures are added to <c>canvas.App.Scene</c> instead.
    /// </summary>
    public abstract void Build(Node canvas);
}
