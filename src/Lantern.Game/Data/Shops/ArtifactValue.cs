/*
 * Joins the stats a level gives with the items it needs; levels are kept in the artifactValues
 * list of their row.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Shops;

/// <summary>One level of an artifact row.</summary>
public sealed class ArtifactValue
{
    [Short("item")] public IntValue itemIndex;
    [Short("stat")] public List<KeyValue<StateType, IntValue>> states = [];
    [Short("needs")] public List<KeyValue<ItemTemplate, IntValue>> requireItems = [];
}
