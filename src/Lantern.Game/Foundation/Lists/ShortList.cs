using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Lists;

/// <summary>A list for few rows, which can differ in size. The layout on the same node arranges them.</summary>
public sealed class ShortList<T, V> : RowList<T, V>, IFrameStep where V : ListRow<T>, new()
{
    /// <summary>Maximum number of rows, in case a server sends an extremely long list.</summary>
    const int MaxRows = 300;

    Rect? lantern;

    public FramePhase FramePhase => FramePhase.Work;

    public override void Show(IEnumerable<T> items)
    {
        base.Show(items);
        FrameStep();
    }

    public void FrameStep()
    {
        Enabled = false;
        var count = Math.Min(Items.Count, MaxRows);
        for (var i = 0; i < count; i++)
        {
            var row = i < Rows.Count ? Rows[i] : Template.Create(Node);
            row.Node.Active = true;
            App.Notify(row.Fill, Items[i]);
        }
        for (var i = count; i < Rows.Count; i++)
            Rows[i].Node.Active = false;
        UpdateLantern();
    }

    void UpdateLantern()
    {
        if (IsWaiting && lantern is null)
            Node.Add(lantern = Blocks.SwayingLantern(Theme.TouchSize));
        if (lantern is not null)
            lantern.Node.Active = IsWaiting;
    }

    /// <summary>Enables <see cref="FrameStep"/>, which updates the rows once and disables itself again.</summary>
    protected override void Update() => Enabled = true;
}
