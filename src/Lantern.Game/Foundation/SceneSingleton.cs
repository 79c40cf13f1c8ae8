namespace Lantern.Game.Foundation;

/// <summary>
/// Base of managers and dialogs that live in the scene: the first component of its type that wakes or is asked for.
/// Later ones stay plain components.
/// </summary>
public abstract class SceneSingleton<T> : Component where T : SceneSingleton<T>, new()
{
    static readonly int slot = App.NewSlot();
    static readonly int isMade = App.NewSlot();

    /// <summary>The whole scene is looked through only when there may be one to find.</summary>
    protected SceneSingleton() => App.Current.Slot(isMade) = true;

    public static bool IsInitialized => Registered is not null;

    /// <summary>Found in the scene, hidden or not; else made there.</summary>
    public static T GetInstance() => Registered ?? FindOrCreate(includeInactive: true);

    private protected static T? Registered => App.Current.Slot(slot) is T { IsDestroyed: false } instance ? instance : null;

    /// <summary>Where it is put when it is made because someone asked for it.</summary>
    protected virtual Node Home => App.Scene;

    /// <summary>Set-up, run once for each instance.</summary>
    protected virtual void Init() { }

    protected override void Wake() => Register();

    private protected static T FindOrCreate(bool includeInactive)
    {
        var found = App.Current.Slot(isMade) is null ? null : App.Current.Scene.GetComponentInChildren<T>(includeInactive);
        if (found is null)
        {
            found = Node.Create<T>();
            found.Node.Name = $"{typeof(T).Name}(Instance)";
            found.Node.SetParent(found.Home);
        }
        found.Register();
        return found;
    }

    void Register()
    {
        if (Registered is not null)
            return;
        App.Slot(slot) = this;
        Init();
    }
}
