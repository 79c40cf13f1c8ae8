namespace Lantern.Gallery;

/// <summary>
/// One picture of the gallery: a view filled with data as a player would see it. A new scene is a new class in Scenes; the
/// program finds it by itself.
/// </summary>
public abstract class GalleryScene
{
    public string Name => GetType().Name;

    /// <summary>Seconds until the view has settled and the picture is taken.</summary>
    public virtual float Seconds => 0.1f;

    /// <summary>A main view, which is looked at in a broad window, too.</summary>
    public virtual bool IsAlsoBroad => false;

    /// <summary>Off for what is put together here, or says something in passing: it keeps the language in which it was said.</summary>
    public virtual bool FollowsLanguage => true;

    /// <summary>Puts the view on the canvas, or what belongs to the world at the top level of the scene.</summary>
    public abstract void Build(Node canvas);
}
