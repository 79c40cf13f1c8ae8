using Proto;

namespace Lantern.Game.Hud;

/// <summary>Takes a gift code. What it brings, or why it brings nothing, the server says.</summary>
public sealed class UseCdKeyDialog : BaseDialog<UseCdKeyDialog>
{
    const int LongestCode = 32, EmptyOrTooLong = 22;

    /// <summary>Servers expect to get the code so often.</summary>
    const int RedeemSendCount = 10;

    TextField inputCdKey = null!;

    protected override void SetUp() => inputCdKey.Submitted += _ => Redeem();

    protected override void OnShow() => inputCdKey.Focus(selectsAll: true);

    void Redeem()
    {
        var code = inputCdKey.Text.Replace("\n", "").Replace(" ", "");
        if (code.Length is 0 or > LongestCode)
        {
            Toast(FixedMsgTemplate.GetMsgString(EmptyOrTooLong));
            return;
        }
        for (var i = 0; i < RedeemSendCount; i++)
            Request(Messages.GiftCode, new StringArrayData { Values = { code } });
        // Also without a tap, what it brings shows above the open windows.
        ObtainDialog.GetInstance().ExpectFromPlayer();
        Hide();
    }

    protected override Node Build() => Window("礼包码",
        Muted("公告和活动里的礼包码,填在这里。").Centered(),
        inputCdKey = TextField("请输入..."),
        PrimaryButton("兑换", Redeem));
}
