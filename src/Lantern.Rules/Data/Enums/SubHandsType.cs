namespace Lantern.Rules.Data.Enums;

public enum SubHandsType
{
    UnKnow,
    Shield,
    Arrow,
    MagicBook,
    Drt,
}
