namespace Lantern.Game.Data.Enums;

/// <summary>Who may fight whom on a map node.</summary>
public enum MapPVPType
{
    Normal,
    Share,
    Guild,
}
