namespace Lantern.Game.Data.Enums;

/// <summary>Whose stat a derived stat is taken from.</summary>
public enum OriginStateType
{
    Own,
    Creator,
}
