using Proto;

namespace Lantern.Game.Hud;

/// <summary>Sends a gift code. The server reports the result in a message to the player.</summary>
public sealed class UseCdKeyDialog : BaseDialog<UseCdKeyDialog>
{
    const int MaxCodeLength = 32, EmptyOrTooLongMsg = 22;

    /// <summary>Number of times that the code is sent. Servers expect that.</summary>
    const int RedeemSendCount = 10;

    TextField inputCdKey = null!;

    protected override void SetUp() => inputCdKey.Submitted += _ => Redeem();

    protected override void OnShow() => inputCdKey.Focus(selectsAll: true);

    void Redeem()
    {
        var code = inputCdKey.Text.Replace("\n", "").Replace(" ", "");
        if (code.Length is 0 or > MaxCodeLength)
        {
            Toast(FixedMsgTemplate.GetMsgString(EmptyOrTooLongMsg));
            return;
        }
        for (var i = 0; i < RedeemSendCount; i++)
            Request(Messages.GiftCode, new StringArrayData { Values = { code } });
        // Show the gains above open windows, even if the player has confirmed the code with a key instead of a tap.
        ObtainDialog.GetInstance().MarkNextAsFromPlayer();
        HideAfterPayment();
    }

    protected override Node Build() => Window("礼包码",
        inputCdKey = TextField("请输入..."),
        PrimaryButton("兑换", Redeem));
}
