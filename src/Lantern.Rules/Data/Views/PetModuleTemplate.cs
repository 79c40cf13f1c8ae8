using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Views;

/// <summary>A companion that walks after its owner.</summary>
public sealed class PetModuleTemplate
{
    [Picture] public string icon = "";
    public Color color;
    [Short("speed")] public float moveSpeed = 1;
}
