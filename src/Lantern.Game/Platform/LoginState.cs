namespace Lantern.Game.Platform;

/// <summary>The progress of a sign-in.</summary>
public enum LoginState
{
    StartLogin,
    LoginCancel,
    LoginSuccess,
    LoginError,
}
