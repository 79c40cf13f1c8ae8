namespace Lantern.Game.Foundation;

/// <summary>Base of plain managers: one object for each running program, made when it is first asked for.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static readonly int slot = App.NewSlot();

    public static T GetInstance() => (T?)App.Current.Slot(slot) ?? Create();

    /// <summary>Set-up, run once. The instance can already be reached from inside.</summary>
    protected virtual void Init() { }

    static T Create()
    {
        var instance = new T();
        App.Current.Slot(slot) = instance;
        instance.Init();
        return instance;
    }
}
