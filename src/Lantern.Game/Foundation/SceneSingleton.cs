namespace Lantern.Game.Foundation;

/// <summary>
/// Base of singletons that are components in the scene. The first instance that wakes or is requested becomes the singleton; later ones stay
/// plain components.
/// </summary>
public abstract class SceneSingleton<T> : Component where T : SceneSingleton<T>, new()
{
    static readonly int slot = App.NewSlot();
    static readonly int creationSlot = App.NewSlot();

    /// <summary>Records that an instance exists. Until then, <see cref="GetInstance"/> doesn't search the scene.</summary>
    protected SceneSingleton() => App.Current.Slot(creationSlot) = true;

    public static bool IsInitialized => RegisteredInstance is not null;

    /// <summary>Returns the singleton. If there is none yet, uses an instance in the scene, even a hidden one, or creates one.</summary>
    public static T GetInstance() => RegisteredInstance ?? FindOrCreate(includeInactive: true);

    private protected static T? RegisteredInstance => App.Current.Slot(slot) is T { IsDestroyed: false } instance ? instance : null;

    /// <summary>Parent node of an instance that <see cref="GetInstance"/> creates.</summary>
    protected virtual Node DefaultParent => App.Scene;

    /// <summary>Sets the instance up. Runs once, when it becomes the singleton.</summary>
    protected virtual void Init() { }

    protected override void Wake() => Register();

    private protected static T FindOrCreate(bool includeInactive)
    {
        var found = App.Current.Slot(creationSlot) is null ? null : App.Current.Scene.GetComponentInChildren<T>(includeInactive);
        if (found is null)
        {
            found = Node.Create<T>();
            found.Node.Name = $"{typeof(T).Name}(Instance)";
            found.Node.SetParent(found.DefaultParent);
        }
        found.Register();
        return found;
    }

    void Register()
    {
        if (RegisteredInstance is not null)
            return;
        App.Slot(slot) = this;
        Init();
    }
}
