namespace Lantern.Game.Data.Enums;

/// <summary>Who must carry the buff that an effect asks for.</summary>
public enum SpecialCheckTarget
{
    Own,
    Target,
}
