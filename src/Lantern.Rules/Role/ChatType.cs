namespace Lantern.Rules.Role;

/// <summary>Who hears a line.</summary>
public enum ChatType
{
    World,
    Team,
    Private,
    Guild,
}
