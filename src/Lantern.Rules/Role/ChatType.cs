namespace Lantern.Rules.Role;

/// <summary>The channel of a chat line.</summary>
public enum ChatType
{
    World,
    Team,
    Private,
    Guild,
}
