using Lantern.Engine.Device;
using Lantern.Game.Foundation.Widgets;
using Lantern.Game.Platform;

namespace Lantern.Game.Account;

public sealed partial class MainPenal
{
    /// <summary>Preference keys for the platform of the previous sign-in, and for the player's name there.</summary>
    const string AccountTypeKey = "account_type", AccountNameKey = "account_name";

    LoginPlatform CachedPlatform => (LoginPlatform)App.Preferences.GetInt(AccountTypeKey, (int)LoginPlatform.None);

    void TapTapLogin()
    {
        if (!CheckUserAgreement())
            return;
        Open<WaitingDialog>();
        TapTapUtil.GetInstance().CheckLogin(token =>
        {
            if (token is not null)
            {
                TapTapUtil.GetInstance().AccountLogin(token);
                return;
            }
            View<WaitingDialog>().Hide();
            LogUtil.E("未登录"); // Not translated.
            TapTapUtil.GetInstance().LoginWithTapTap(newToken =>
            {
                if (newToken is null)
                    return;
                Remember(LoginPlatform.TapTap);
                Open<WaitingDialog>();
                TapTapUtil.GetInstance().AccountLogin(newToken);
            });
        });
    }

    void GoogleLogin()
    {
        var google = GoogleLoginUtil.GetInstance();
        if (!CheckUserAgreement() || !IsAvailable(google.Service))
            return;
        Open<WaitingDialog>();
        google.GoogleSignIn(state =>
        {
            if (!CheckSuccess(state, failure: null))
                return;
            App.Preferences.SetString(AccountNameKey, google.Account!.Email);
            Remember(LoginPlatform.Google);
            SyncUtils.GetInstance().GoogleLogin(google.Account.IdToken);
        });
    }

    /// <summary>Doesn't ask for the user agreement, because the store has already done so.</summary>
    void AppleLogin()
    {
        var apple = AppleLoginUtil.GetInstance();
        if (App.Device.Network == NetworkReach.None)
        {
            Toast("当前无网络");
            return;
        }
        if (!IsAvailable(apple.Service))
            return;
        Open<WaitingDialog>();
        apple.SignIn(state =>
        {
            if (!CheckSuccess(state, failure: "登录失败"))
                return;
            SyncUtils.GetInstance().AppleLogin(apple.Credential!.IdentityToken, apple.Credential.AuthorizationCode);
            Remember(LoginPlatform.Apple);
        });
    }

    void QooLogin()
    {
        var qooApp = QooAppUtils.GetInstance();
        if (!CheckUserAgreement() || !IsAvailable(qooApp.Service))
            return;
        Open<WaitingDialog>();
        qooApp.SignIn((state, data) =>
        {
            if (!CheckSuccess(state, failure: "登录失败"))
                return;
            if (HttpNetWorkModule.Read<QooLoginData>(data) is { name: { } name })
                App.Preferences.SetString(AccountNameKey, name);
            Remember(LoginPlatform.QooApp);
            SyncUtils.GetInstance().QooAppLogin(qooApp.Signature, data);
        });
    }

    /// <summary>Signs in with the platform of the previous sign-in.</summary>
    void CachedLogin()
    {
        if (!CheckUserAgreement())
            return;
        RuntimeLog.GetInstance().Print($"缓存登录 :{(int)CachedPlatform}"); // Not translated.
        if (CachedPlatform == LoginPlatform.TapTap)
            TapTapLogin();
        else if (CachedPlatform == LoginPlatform.QooApp)
            QooLogin();
    }

    /// <summary>
    /// Shows one button for the platform of the previous sign-in, or the buttons of all platforms. After a sign-in with Google or Apple it shows all buttons,
    /// because these platforms ask the player each time.
    /// </summary>
    void RefreshUserInfo()
    {
        var isCached = CachedPlatform is not (LoginPlatform.None or LoginPlatform.Google or LoginPlatform.Apple);
        cachedLogin.Node.Active = isCached;
        loginButtons.Node.Active = !isCached;
        if (CachedPlatform == LoginPlatform.TapTap)
            TapTapUtil.GetInstance().GetCurrentProfile(name => txUserInfo.Text = name ?? txUserInfo.Text);
        else if (CachedPlatform == LoginPlatform.QooApp)
            txUserInfo.Text = App.Preferences.GetString(AccountNameKey);
    }

    void ClearUserInfo()
    {
        if (CachedPlatform == LoginPlatform.None)
            return;
        if (CachedPlatform == LoginPlatform.TapTap)
            TapTapUtil.GetInstance().Logout();
        else if (CachedPlatform == LoginPlatform.QooApp)
            QooAppUtils.GetInstance().SignOut();
        App.Preferences.Delete(AccountTypeKey);
        App.Preferences.Delete(AccountNameKey);
        App.Preferences.Save();
        RefreshUserInfo();
    }

    void Remember(LoginPlatform platform) => App.Preferences.SetInt(AccountTypeKey, (int)platform);

    /// <summary>Returns whether the sign-in has succeeded. After a failure, removes the waiting dialog.</summary>
    /// <param name="failure">Text to show after an error; null for none.</param>
    static bool CheckSuccess(LoginState state, string? failure)
    {
        if (state is LoginState.LoginCancel or LoginState.LoginError)
        {
            View<WaitingDialog>().Hide();
            if ((state == LoginState.LoginCancel ? "登录取消" : failure) is { } reason)
                Toast(reason);
        }
        return state == LoginState.LoginSuccess;
    }

    static bool IsAvailable(object? service)
    {
        if (service is null)
            Toast("此设备不支持该登录方式");
        return service is not null;
    }
}
