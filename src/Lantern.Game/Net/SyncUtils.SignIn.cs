/*
 * Turns a provider's credentials into a session on the game server. Each provider's method maps
 * its tokens onto the same two credential fields, and the encrypted POST to /Login carries them
 * with the platform number and client version. On success the reply is repackaged as a sign-in
 * message for ServerMsgManager; otherwise a toast appears.
 */
using Google.Protobuf;
using Lantern.Game.Platform;
using Proto;

namespace Lantern.Game.Net;

/// <summary>Signs in to the game server with the credentials from a sign-in provider.</summary>
public sealed partial class SyncUtils
{
    public void TapTapLogin(AccessToken token) => Login(LoginPlatform.TapTap, token.accessToken, token.macKey);

    public void GoogleLogin(string idToken) => Login(LoginPlatform.Google, idToken, "");

    /// <summary>
    /// The authorization code fills the access token field and the ID token the macKey field, the
    /// reverse of the parameter order.
    /// </summary>
    public void AppleLogin(string idToken, string authorizationCode) => Login(LoginPlatform.Apple, authorizationCode, idToken);

    public void QooAppLogin(string idToken, string authorizationCode) => Login(LoginPlatform.QooApp, authorizationCode, idToken);

    /// <summary>Handles a successful sign-in like a message from the server.</summary>
    public void PostLogin(long accountId, long pass) => ServerMsgManager.GetInstance().OnServerMsg(new CommonData
    {
        DataType = Messages.SignIn.Code,
        Data = new ResponseLoginData { AccountId = accountId, Pass = pass }.ToByteString(),
        AccountId = accountId,
        Pass = pass,
        Version = TimeUtils.GetInstance().TrickSecondTime(),
    });

    void Login(LoginPlatform loginPlatform, string accessToken, string macKey)
    {
        var record = new HttpRequestLoginData((int)loginPlatform, accessToken, macKey, GameManager.GetInstance().versionCode);
        HttpNetWorkModule.GetInstance().EncryptionPost(HttpNetWorkModule.GetUrl("/Login"), record, OnLogin);
    }

    void OnLogin(int code, ResponseData? reply)
    {
        View<WaitingDialog>().Hide();
        // Status 200 alone isn't enough: with accountId 0 it falls through to the general failure
        // toast, as does 501 without a text.
        if (code == Ok && HttpNetWorkModule.Read<LoginData>(reply?.data ?? "") is { accountId: > 0 } login)
            PostLogin(login.accountId, login.pass);
        else if (code == 501 && reply?.data is { Length: > 0 } reason)
            Toast(reason, 5);
        else
            Toast(code == 401 ? "账号数据异常" : "登录失败");
    }
}
