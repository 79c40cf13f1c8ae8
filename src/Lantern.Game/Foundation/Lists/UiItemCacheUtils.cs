using System.Runtime.CompilerServices;

namespace Lantern.Game.Foundation.Lists;

/// <summary>
/// Lends out row views, a pool for each template. A list gives all its rows back and takes new ones whenever it is filled;
/// rows taken under a key stay with that key. They stand in the order in which they were taken.
/// </summary>
public sealed class UiItemCacheUtils : Singleton<UiItemCacheUtils>
{
    /// <summary>A view that ends takes its templates along, and so its rows.</summary>
    readonly ConditionalWeakTable<Template, Pool> pools = [];

    public T GetView<T>(Template<T> template, Node parent) where T : Component, new()
    {
        var pool = PoolOf(template);
        pool.Cached.RemoveAll(static view => view.IsDestroyed);
        if (pool.Cached.Count == 0)
        {
            var made = template.Create(parent);
            pool.Showing.Add(made);
            return made;
        }
        var view = pool.Cached[0];
        pool.Cached.RemoveAt(0);
        pool.Showing.Add(view);
        Bring(view, parent);
        return (T)view;
    }

    /// <summary>The row of that key, the same one each time; 0 is no key.</summary>
    public T GetItemView<T>(Template<T> template, Node parent, long flag) where T : Component, new()
    {
        if (flag == 0)
            return GetView(template, parent);
        var byKey = PoolOf(template).ByKey ??= [];
        if (byKey.TryGetValue(flag, out var view) && !view.IsDestroyed)
            Bring(view, parent);
        else
            byKey[flag] = view = GetView(template, parent);
        return (T)view;
    }

    public void RecycleView<T>(Template<T> template, T view) where T : Component, new()
    {
        var pool = PoolOf(template);
        view.Node.Active = false;
        pool.Showing.Remove(view);
        if (!pool.Cached.Contains(view))
            pool.Cached.Add(view);
    }

    /// <summary>Hides all rows and takes them back; rows with a key stay bound to it.</summary>
    public void RecycleAll(Template template)
    {
        if (!pools.TryGetValue(template, out var pool))
            return;
        foreach (var view in pool.InUse)
            view.Node.Active = false;
        if (pool.ByKey is not null)
            return;
        pool.Cached.AddRange(pool.Showing);
        pool.Showing.Clear();
    }

    public void DestroyAll(Template template)
    {
        if (!pools.TryGetValue(template, out var pool))
            return;
        foreach (var view in pool.InUse)
            view.Node.Destroy();
        pool.Showing.RemoveAll(static view => view.IsDestroyed);
        pool.ByKey?.Clear();
        if (pool.ByKey is not null)
            return;
        foreach (var view in pool.Cached)
            view.Node.Destroy();
        pool.Cached.Clear();
    }

    /// <summary>A row that was hidden comes last again.</summary>
    static void Bring(Component view, Node parent)
    {
        var wasHidden = !view.Node.Active;
        view.Node.SetParent(parent);
        if (wasHidden)
            view.Node.MoveToFront();
        view.Node.Active = true;
    }

    Pool PoolOf(Template template) => pools.GetValue(template, static _ => new Pool());

    sealed class Pool
    {
        public readonly List<Component> Showing = [];
        public readonly List<Component> Cached = [];
        public Dictionary<long, Component>? ByKey;

        public IEnumerable<Component> InUse => ByKey is null ? Showing : ByKey.Values;
    }
}
