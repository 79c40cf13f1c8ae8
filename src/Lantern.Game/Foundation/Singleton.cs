namespace Lantern.Game.Foundation;

/// <summary>Base of managers that aren't components. Each running <see cref="App"/> has one instance, created on first use.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static readonly int slot = App.NewSlot();

    public static T GetInstance() => (T?)App.Current.Slot(slot) ?? Create();

    /// <summary>Sets the instance up. Runs once; <see cref="GetInstance"/> already works inside it.</summary>
    protected virtual void Init() { }

    static T Create()
    {
        var instance = new T();
        App.Current.Slot(slot) = instance;
        instance.Init();
        return instance;
    }
}
