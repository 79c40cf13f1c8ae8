using System.Numerics;
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Views;

/// <summary>Someone on a stage who trades with a hero that comes near, or takes parties elsewhere.</summary>
public sealed class NpcInfo
{
    [Short("name"), Shown] public string npcName = "";
    [Short("type")] public NpcType npcType;
    [Picture] public string icon = "";
    public Vector2 position;
    [Short("radius")] public float areaRadius = 1;
    [Short("shop")] public ShopTemplate? shopTemplate;
    [Short("to")] public List<TransInfo> transInfos = [];
}
