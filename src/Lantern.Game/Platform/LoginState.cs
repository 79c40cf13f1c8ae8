/*
 * Tells a sign-in's callback that it has started or how it ended.
 */
namespace Lantern.Game.Platform;

public enum LoginState
{
    StartLogin,
    LoginCancel,
    LoginSuccess,
    LoginError,
}
