using Lantern.Engine.Layout;
using Lantern.Engine.Timing;

namespace Lantern.Engine.Scene;

/// <summary>
/// Base class of everything attached to a node. Wake runs once, inside the call that activates the node or attaches the component to an active one.
/// Start runs once, before the first step or frame, when everything created with it has woken. A disabled component gets no steps and frames, but its
/// listeners, routines and methods still work.
/// </summary>
public abstract class Component
{
    bool isEnabled = true;
    bool isWoken;
    bool isScheduled;
    bool hasStartedRoutines;

    public Node Node { get; internal set; } = null!;
    public App App => Node is null ? App.Current : Node.App;
    public bool IsDestroyed { get; private set; }
    public bool IsStarted { get; private set; }

    /// <summary>Whether the component's node and all its parents are active.</summary>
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
            UpdateState();
        }
    }

    public static implicit operator Node(Component component) => component.Node;

    public T? GetComponent<T>() where T : class => Node.GetComponent<T>();

    /// <summary>Starts a timed routine that ends when this component's node is hidden or destroyed.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps)
    {
        hasStartedRoutines = true;
        return App.Routines.Start(steps, this);
    }

    public void StopRoutines()
    {
        if (hasStartedRoutines)
            App.Routines.StopAll(this);
    }

    /// <summary>Creates the component's node, with any child nodes, for Node.Create. Overrides also assign the fields that refer to the child nodes.</summary>
    protected internal virtual Node Build() => new(GetType().Name);

    protected virtual void Wake() { }
    protected virtual void Start() { }
    /// <summary>Called whenever the component has become enabled and shown.</summary>
    protected virtual void OnEnable() { }
    /// <summary>Called whenever the component is no longer enabled and shown, also before it is destroyed.</summary>
    protected virtual void OnDisable() { }
    /// <summary>Called when the component is destroyed, unless it has never been shown.</summary>
    protected virtual void OnDestroy() { }

    /// <summary>Wakes, enables or disables the component to match the state of its node.</summary>
    internal void UpdateState()
    {
        try
        {
            ApplyState();
        }
        catch (Exception error)
        {
            App.Report(error);
        }
    }

    void ApplyState()
    {
        if (Node.ActiveInHierarchy && !isWoken)
        {
            isWoken = true;
            Wake();
        }
        var mustBeScheduled = isWoken && isEnabled && !IsDestroyed && Node.ActiveInHierarchy;
        if (mustBeScheduled == isScheduled)
            return;
        isScheduled = mustBeScheduled;
        if (mustBeScheduled)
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
        if (IsStarted || !isScheduled)
            return;
        IsStarted = true;
        Start();
    }

    internal void Destroy()
    {
        if (IsDestroyed)
            return;
        // Calls OnDisable if it is still due, because another component destroys this one while the node is being hidden.
        UpdateState();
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
