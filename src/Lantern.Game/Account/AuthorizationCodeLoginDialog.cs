/*
 * Turns a typed numeric code into a sign-in: Login posts the code to the server, and OnReply hands
 * the account id and login number from the answer to SyncUtils.PostLogin. Each request carries its
 * code into the callback, and OnReply compares it with pendingCode, so only a reply for the code
 * that is still pending has an effect. Build assigns the widget fields, so it has to run before
 * the methods that use them.
 */
using Lantern.Engine.Animation;

namespace Lantern.Game.Account;

/// <summary>Signs in with a code that another device shows.</summary>
public sealed class AuthorizationCodeLoginDialog : BaseDialog<AuthorizationCodeLoginDialog>
{
    TextField inputAuthorizationCode = null!;
    StackLayout signingInRow = null!;

    /// <summary>The code that the server is checking, or 0.</summary>
    long pendingCode;

    protected override void SetUp() => inputAuthorizationCode.Submitted += _ => Login();

    protected override void OnShow()
    {
        inputAuthorizationCode.SetTextWithoutNotify("");
        signingInRow.Node.Active = false;
        inputAuthorizationCode.Focus();
    }

    /// <summary>
    /// Login accepts only codes above 0, so no outstanding reply can match after this.
    /// </summary>
    protected override void OnHide() => pendingCode = 0;

    void Login()
    {
        // Empty text, letters, "0", "-5" and numbers too large for a long all end here, without a
        // request.
        if (!long.TryParse(inputAuthorizationCode.Text, out var code) || code <= 0)
        {
            inputAuthorizationCode.Shake();
            inputAuthorizationCode.Focus();
            return;
        }
        signingInRow.Node.Active = true;
        pendingCode = code;
        HttpNetWorkModule.GetInstance().EncryptionPost(HttpNetWorkModule.GetUrl("/ApiAuthorizationCodeLogin"), new TempLoginInfo(deviceCode: code),
            (result, reply) => OnReply(code, result, reply));
    }

    /// <summary>Handles a reply, unless the player has closed the dialog or entered another code since.</summary>
    void OnReply(long enteredCode, int result, ResponseData? reply)
    {
        if (enteredCode != pendingCode)
            return;
        signingInRow.Node.Active = false;
        if (Reason(result) is { } reason)
            Toast(reason);
        // Ok alone isn't enough: the data must also contain an account id above 0. Otherwise the
        // dialog stays open for another try.
        if (result != SyncUtils.Ok || HttpNetWorkModule.Read<TempLoginInfo>(reply?.data ?? "") is not { accountId: > 0 } login)
            return;
        SyncUtils.GetInstance().PostLogin(login.accountId, login.pass);
        Hide();
    }

    /// <summary>
    /// Any other result, Ok included, gives null and therefore no toast.
    /// </summary>
    static string? Reason(int result) => result switch
    {
        AccountFault.WrongCode => "授权码无效",
        AccountFault.ExpiredCode => "授权码超时",
        0 => "网络不好,请重新尝试",
        _ => null,
    };

    protected override Node Build() => Window("授权码登录",
        Muted("在已登录的设备上打开设置,即可看到授权码。").Centered(),
        inputAuthorizationCode = TextField("请输入授权码").Height(Theme.TouchSize),
        signingInRow = Row(Muted("登录中...").Centered().GrowX()),
        PrimaryButton("登录", Login)).WithWidth(820);
}
