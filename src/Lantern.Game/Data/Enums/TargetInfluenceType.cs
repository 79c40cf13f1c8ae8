/*
 * Says whom an effect touches; FriendlyNoSelf is Friendly without the user.
 */
namespace Lantern.Game.Data.Enums;

public enum TargetInfluenceType
{
    Own,
    Friendly,
    Enemy,
    FriendlyNoSelf,
}
