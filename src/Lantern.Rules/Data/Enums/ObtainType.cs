namespace Lantern.Rules.Data.Enums;

/// <summary>What a line of obtained things stands for when it is no item.</summary>
public enum ObtainType
{
    Exp,
    SpriteStone,
    Gem,
    GuildExp,
    SoulExp,
    None,
}
