using Lantern.Engine.Layout;
using Lantern.Engine.Timing;

namespace Lantern.Engine.Scene;

/// <summary>
/// A piece of behaviour on a node. It wakes once, inside the call that first makes it active; it starts once, before
/// its first step or frame, when everything made with it has woken. Switched off it gets no steps and frames, but its
/// buttons, timed routines and direct calls go on.
/// </summary>
public abstract class Component
{
    bool isEnabled = true;
    bool isWoken;
    bool isJoined;
    bool hasRoutines;

    public Node Node { get; internal set; } = null!;
    public App App => Node is null ? App.Current : Node.App;
    public bool IsDestroyed { get; private set; }
    public bool IsStarted { get; private set; }

    /// <summary>Its object and all parents of that are active.</summary>
    public bool IsShown => !IsDestroyed && Node.ActiveInHierarchy;

    public bool Enabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value || IsDestroyed)
                return;
            isEnabled = value;
            if (Node is null)
                return;
            if (this is IMeasured)
                Node.Rect?.Invalidate();
            Follow();
        }
    }

    public static implicit operator Node(Component component) => component.Node;

    public T? GetComponent<T>() where T : class => Node.GetComponent<T>();

    /// <summary>Starts a timed routine that ends when this component's object is hidden or destroyed.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps)
    {
        hasRoutines = true;
        return App.Routines.Start(steps, this);
    }

    public void StopRoutines()
    {
        if (hasRoutines)
            App.Routines.StopAll(this);
    }

    /// <summary>Makes the tree that this component stands on when it is created on its own. Fields of the layout are assigned on the way.</summary>
    protected internal virtual Node Build() => new(GetType().Name);

    protected virtual void Wake() { }
    protected virtual void Start() { }
    protected virtual void OnEnable() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }

    /// <summary>Brings the component in line with its object: woken, and among those that get steps, or not.</summary>
    internal void Follow()
    {
        try
        {
            WakeOrRest();
        }
        catch (Exception error)
        {
            App.Report(error);
        }
    }

    void WakeOrRest()
    {
        if (Node.ActiveInHierarchy && !isWoken)
        {
            isWoken = true;
            Wake();
        }
        var joins = isWoken && isEnabled && !IsDestroyed && Node.ActiveInHierarchy;
        if (joins == isJoined)
            return;
        isJoined = joins;
        if (joins)
        {
            App.Steps.Join(this);
            OnEnable();
        }
        else
        {
            App.Steps.Leave(this);
            OnDisable();
        }
    }

    internal void StartOnce()
    {
        if (IsStarted || !isJoined)
            return;
        IsStarted = true;
        Start();
    }

    internal void Destroy()
    {
        if (IsDestroyed)
            return;
        // It may be destroyed by another one in the middle of being hidden.
        Follow();
        IsDestroyed = true;
        if (!isWoken)
            return;
        try
        {
            OnDestroy();
        }
        catch (Exception error)
        {
            App.Report(error);
        }
    }
}
