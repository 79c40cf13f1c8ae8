namespace Lantern.Rules.Data.Enums;

/// <summary>What a hero carries in the off-hand. Drt stands for darts.</summary>
public enum SubHandsType
{
    UnKnow,
    Shield,
    Arrow,
    MagicBook,
    Drt,
}
