namespace Lantern.Game.Foundation;

/// <summary>As <see cref="SceneSingleton{T}"/>, but only an instance on an active object is found; else a new one is made.</summary>
public abstract class SerializedSceneSingleton<T> : SceneSingleton<T> where T : SerializedSceneSingleton<T>, new()
{
    public static new T GetInstance() => Registered ?? FindOrCreate(includeInactive: false);
}
