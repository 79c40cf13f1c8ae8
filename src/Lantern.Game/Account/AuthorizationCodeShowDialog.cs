/*
 * Fetches a sign-in code for the current account and displays it for copying.
 * RefreshAuthorizationCode runs at each opening and from the retry button; it posts the account id
 * and login number, and OnReply then either fills the label or offers the retry. The label's text
 * also serves as state: while it is empty, Copy does nothing.
 */
namespace Lantern.Game.Account;

/// <summary>Shows a code for signing in on another device. Each opening requests a new one.</summary>
public sealed class AuthorizationCodeShowDialog : BaseDialog<AuthorizationCodeShowDialog>
{
    Label txAuthorizationCode = null!;
    Button btRetry = null!;
    Label txLoading = null!;

    protected override void OnShow() => RefreshAuthorizationCode();

    void RefreshAuthorizationCode()
    {
        // Clearing the old code before the request keeps Copy from handing it out while the new
        // one is on its way.
        txLoading.Node.Active = true;
        btRetry.Node.Active = false;
        txAuthorizationCode.Text = "";
        var credentials = new TempLoginInfo(SyncUtils.GetInstance().GetAccountId(), SyncUtils.GetInstance().GetPass());
        HttpNetWorkModule.GetInstance().EncryptionPost(HttpNetWorkModule.GetUrl("/ApiGetaAuthorizationCode"), credentials, OnReply);
    }

    void OnReply(int result, ResponseData? reply)
    {
        txLoading.Node.Active = false;
        // The account id only confirms that the reply is valid; the code to show is in deviceCode.
        if (result == SyncUtils.Ok && HttpNetWorkModule.Read<TempLoginInfo>(reply?.data ?? "") is { accountId: > 0 } login)
        {
            txAuthorizationCode.Text = $"{login.deviceCode}";
            return;
        }
        // Every failure allows a retry, but only rejected credentials are explained by a toast.
        btRetry.Node.Active = true;
        if (result == AccountFault.WrongCode)
            Toast("权限验证失败");
    }

    void Copy()
    {
        if (txAuthorizationCode.Text == "")
            return;
        App.Device.Clipboard = txAuthorizationCode.Text;
        Toast("复制成功");
    }

    protected override Node Build() => Window("授权码",
        Muted("在连接同一服务器的设备上输入此码,即可登录这个账号。请勿告诉他人。").Centered(),
        Layer(
            (txAuthorizationCode = Text("", 52, Theme.Gold).Bold().Centered()).Stretch(),
            (txLoading = Muted("加载中").Centered()).Stretch()).Height(120).Background(Theme.Well with { Radius = Theme.Radius }),
        Row(btRetry = Button("重试", RefreshAuthorizationCode), PrimaryButton("复制", Copy))).WithWidth(820);
}
