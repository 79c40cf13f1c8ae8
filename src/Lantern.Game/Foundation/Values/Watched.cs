namespace Lantern.Game.Foundation.Values;

/// <summary>
/// Something that a manager holds, from the first word of the server on, and that views show while they are there:
/// <code>
/// public readonly Watched&lt;RoleMail&gt; mailbox = new(new());
/// MailManager.GetInstance().mailbox.Bind(this, ShowMails);
/// </code>
/// </summary>
public class Watched<T>(T value, bool isKnown = true)
{
    T value = value;
    event Action<T>? Changed;

    /// <summary>Not known yet is not empty, and not 0: as long as nobody has said it, views show that they wait.</summary>
    public bool IsKnown { get; protected set; } = isKnown;

    public T Value
    {
        get => value;
        set
        {
            if (IsKnown && EqualityComparer<T>.Default.Equals(this.value, value))
                return;
            (this.value, IsKnown) = (value, true);
            Tell();
        }
    }

    /// <summary>What was known holds no more; who asks all the same gets this.</summary>
    public void Forget(T value)
    {
        (this.value, IsKnown) = (value, false);
        Tell();
    }

    /// <summary>For a list or a message that has changed in place.</summary>
    public void Tell() => App.Current.Notify(Changed, value);

    /// <summary>The view shows the value now and at each change, until it is destroyed. Hidden, it waits until it is shown again.</summary>
    public void Bind(Component view, Action<T> show) => view.Node.Attach(new Binding(this, show, isPatient: true));

    /// <summary>As <see cref="Bind"/>, but a hidden view is told as well: it may be the value that shows it again.</summary>
    public void BindAlways(Component view, Action<T> show)
    {
        var binding = new Binding(this, show, isPatient: false);
        view.Node.Attach(binding);
        // A hidden block doesn't wake by itself, and would miss all changes.
        if (!view.Node.Active)
            binding.Listen();
    }

    /// <summary>For managers, which stay as long as the game: each change.</summary>
    public void AddListener(Action<T> listener) => Changed += listener;

    sealed class Binding(Watched<T> watched, Action<T> show, bool isPatient) : Component, ITranslated
    {
        bool isBehind = true;
        bool listens;

        public void Listen()
        {
            if (listens)
                return;
            listens = true;
            watched.Changed += Follow;
            if (!Node.Active)
                Follow(watched.value);
        }

        public void Translate() => Follow(watched.value);

        protected override void Wake() => Listen();

        protected override void OnEnable()
        {
            if (isBehind)
                Follow(watched.value);
        }

        protected override void OnDestroy() => watched.Changed -= Follow;

        void Follow(T value)
        {
            // A block that has never woken isn't told when it is destroyed.
            if (IsDestroyed)
            {
                watched.Changed -= Follow;
                return;
            }
            isBehind = isPatient && !IsShown;
            if (!isBehind)
                show(value);
        }
    }
}
