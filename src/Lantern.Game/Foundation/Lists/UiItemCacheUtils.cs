using System.Runtime.CompilerServices;

namespace Lantern.Game.Foundation.Lists;

/// <summary>
/// Pools of row views, one per template. To fill a list again, call <see cref="RecycleAll"/>, and then get its rows one by one, from first to last.
/// A row that <see cref="GetItemView"/> has returned for a key stays bound to that key.
/// </summary>
public sealed class UiItemCacheUtils : Singleton<UiItemCacheUtils>
{
    /// <summary>The templates are weak keys: a pool is freed together with its template.</summary>
    readonly ConditionalWeakTable<ViewTemplate, Pool> pools = [];

    public T GetView<T>(ViewTemplate<T> template, Node parent) where T : Component, new()
    {
        var pool = PoolOf(template);
        pool.Free.RemoveAll(static view => view.IsDestroyed);
        if (pool.Free.Count == 0)
        {
            var made = template.Create(parent);
            pool.Taken.Add(made);
            return made;
        }
        var view = pool.Free[0];
        pool.Free.RemoveAt(0);
        pool.Taken.Add(view);
        ShowUnder(view, parent);
        return (T)view;
    }

    /// <summary>Returns the row that is bound to this key, or any free row if the key is 0.</summary>
    public T GetItemView<T>(ViewTemplate<T> template, Node parent, long flag) where T : Component, new()
    {
        if (flag == 0)
            return GetView(template, parent);
        var byKey = PoolOf(template).ByKey ??= [];
        if (byKey.TryGetValue(flag, out var view) && !view.IsDestroyed)
            ShowUnder(view, parent);
        else
            byKey[flag] = view = GetView(template, parent);
        return (T)view;
    }

    public void RecycleView<T>(ViewTemplate<T> template, T view) where T : Component, new()
    {
        var pool = PoolOf(template);
        view.Node.Active = false;
        pool.Taken.Remove(view);
        if (!pool.Free.Contains(view))
            pool.Free.Add(view);
    }

    /// <summary>Hides all rows and returns them to the pool. If the pool has rows with a key, hides only those, and they stay bound to their keys.</summary>
    public void RecycleAll(ViewTemplate template)
    {
        if (!pools.TryGetValue(template, out var pool))
            return;
        foreach (var view in pool.InUse)
            view.Node.Active = false;
        if (pool.ByKey is not null)
            return;
        pool.Free.AddRange(pool.Taken);
        pool.Taken.Clear();
    }

    public void DestroyAll(ViewTemplate template)
    {
        if (!pools.TryGetValue(template, out var pool))
            return;
        foreach (var view in pool.InUse)
            view.Node.Destroy();
        pool.Taken.RemoveAll(static view => view.IsDestroyed);
        pool.ByKey?.Clear();
        if (pool.ByKey is not null)
            return;
        foreach (var view in pool.Free)
            view.Node.Destroy();
        pool.Free.Clear();
    }

    /// <summary>Shows a row under this parent. A row that was hidden moves to the end.</summary>
    static void ShowUnder(Component view, Node parent)
    {
        var wasHidden = !view.Node.Active;
        view.Node.SetParent(parent);
        if (wasHidden)
            view.Node.MoveToFront();
        view.Node.Active = true;
    }

    Pool PoolOf(ViewTemplate template) => pools.GetValue(template, static _ => new Pool());

    sealed class Pool
    {
        public readonly List<Component> Taken = [];
        public readonly List<Component> Free = [];
        public Dictionary<long, Component>? ByKey;

        public IEnumerable<Component> InUse => ByKey is null ? Taken : ByKey.Values;
    }
}
