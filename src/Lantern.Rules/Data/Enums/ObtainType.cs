namespace Lantern.Rules.Data.Enums;

/// <summary>The kind of gain that a line of a reward list shows, if it isn't an item.</summary>
public enum ObtainType
{
    Exp,
    SpriteStone,
    Gem,
    GuildExp,
    SoulExp,
    None,
}
