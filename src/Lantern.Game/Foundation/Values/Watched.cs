namespace Lantern.Game.Foundation.Values;

/// <summary>
/// A value in a manager to which views are bound:
/// <code>
/// public readonly Watched&lt;RoleMail&gt; mailbox = new(new());
/// MailManager.GetInstance().mailbox.Bind(this, ShowMails);
/// </code>
/// </summary>
public class Watched<T>(T value, bool isKnown = true)
{
    T value = value;
    event Action<T>? Changed;

    /// <summary>Whether the value is known. If not, views show a waiting state instead of an empty or 0 value.</summary>
    public bool IsKnown { get; protected set; } = isKnown;

    public T Value
    {
        get => value;
        set
        {
            if (IsKnown && EqualityComparer<T>.Default.Equals(this.value, value))
                return;
            (this.value, IsKnown) = (value, true);
            NotifyChanged();
        }
    }

    /// <summary>Marks the value as unknown again. Until it is set, <see cref="Value"/> returns <paramref name="value"/>.</summary>
    public void Forget(T value)
    {
        (this.value, IsKnown) = (value, false);
        NotifyChanged();
    }

    /// <summary>Notifies the listeners. Has to be called after the content of a list or message was changed in place.</summary>
    public void NotifyChanged() => App.Current.Notify(Changed, value);

    /// <summary>
    /// Calls <paramref name="show"/> now, at each change and when the language changes, until the view is destroyed. While the view is hidden, the call is
    /// put off until it is shown.
    /// </summary>
    public void Bind(Component view, Action<T> show) => view.Node.Attach(new Binding(this, show, waitsWhileHidden: true));

    /// <summary>Like <see cref="Bind"/>, but also calls <paramref name="show"/> while the view is hidden, for values that decide whether it is shown.</summary>
    public void BindAlways(Component view, Action<T> show)
    {
        var binding = new Binding(this, show, waitsWhileHidden: false);
        view.Node.Attach(binding);
        // A component that is hidden before it wakes, even by another binding, has to start listening here.
        binding.Listen();
    }

    /// <summary>Adds a listener for each change. It can't be removed, so this is only for managers, which exist as long as the game.</summary>
    public void AddListener(Action<T> listener) => Changed += listener;

    sealed class Binding(Watched<T> watched, Action<T> show, bool waitsWhileHidden) : Component, ITranslated
    {
        bool isStale = true;
        bool isListening;

        public void Listen()
        {
            if (isListening)
                return;
            isListening = true;
            watched.Changed += OnChanged;
            if (!Node.Active)
                OnChanged(watched.value);
        }

        public void Translate() => OnChanged(watched.value);

        protected override void Wake() => Listen();

        protected override void OnEnable()
        {
            if (isStale)
                OnChanged(watched.value);
        }

        protected override void OnDestroy() => watched.Changed -= OnChanged;

        void OnChanged(T value)
        {
            // OnDestroy isn't called for a component that never woke, so it stops listening here.
            if (IsDestroyed)
            {
                watched.Changed -= OnChanged;
                return;
            }
            isStale = waitsWhileHidden && !IsShown;
            if (!isStale)
                show(value);
        }
    }
}
