namespace Lantern.Game.Platform;

/// <summary>How far a sign-in has come.</summary>
public enum LoginState
{
    StartLogin,
    LoginCancel,
    LoginSuccess,
    LoginError,
}
