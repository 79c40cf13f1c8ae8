using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.World;

/// <summary>A map node's place in the tree of roads. Only the parent is written; the rest follows from it.</summary>
public sealed class RodeNode
{
    [Short("road")] public MapNodeTemplate? parent;

    /// <summary>How many roads lie between the node and the beginning of its tree.</summary>
    public int weight { get; set; }
    public List<MapNodeTemplate> childMapNodeTemplates { get; } = [];
}
