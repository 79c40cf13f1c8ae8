namespace Lantern.Game.Foundation;

/// <summary>Like <see cref="SceneSingleton{T}"/>, but the search for an instance in the scene ignores hidden ones.</summary>
public abstract class SerializedSceneSingleton<T> : SceneSingleton<T> where T : SerializedSceneSingleton<T>, new()
{
    public static new T GetInstance() => RegisteredInstance ?? FindOrCreate(includeInactive: false);
}
