using Lantern.Game.Platform;
using Lantern.Game.Role;
using Lantern.Game.World;
using static Lantern.Engine.Device.Platform;

namespace Lantern.Game.Hud;

/// <summary>The settings. Sound comes first, because the game is silent until the player raises the volume; then the display, then the account.</summary>
public sealed partial class SettingsDialog : BaseDialog<SettingsDialog>
{
    /// <summary>Milliseconds until the player can confirm the deletion of the account.</summary>
    const int DeletionDelay = 30_000;

    /// <summary>Whether the player can still get the gift for a review.</summary>
    readonly Watched<bool> hasReviewGift = new(false);

    Label txLanguage = null!;
    Button btOpenCDKey = null!;
    Button btReviews = null!;

    static GameSettings Settings => GameSettings.GetInstance();

    public void BackRoleList() => RoleInGame.GetInstance().GoBack();

    protected override void SetUp()
    {
        ServerMsgManager.GetInstance().On(Messages.ReviewGift, gift => hasReviewGift.Value = gift.Value == 0);
        // Gift codes are not offered on an iPhone, and only phones have a store to write reviews in.
        btOpenCDKey.Node.Active = App.Device.Platform != Ios;
        btReviews.Node.Active = App.Device.Platform is Android or Ios;
    }

    protected override void OnShow()
    {
        hasReviewGift.Value = false;
        if (btReviews.Node.Active)
            Request(Messages.ReviewGift);
    }

    /// <summary>Opens the page on which players review the game, and claims the gift for a review.</summary>
    void Review()
    {
        if (App.Device.Platform == Android && GameManager.GetInstance().qooApp)
            QooAppUtils.GetInstance().OpenGameDetail();
        else
            InApplicationReviewUtil.OpenReview();
        if (hasReviewGift.Value)
            Request(Messages.ReviewGiftClaim);
    }

    protected override void Refresh() => txLanguage.Text = EnumUtil.GetInstance().Enum2Name(LanguageManager.GetInstance().GetCurrentLanguageType());

    /// <summary>Goes back to the role list. This isn't possible during a battle other than the idle battle.</summary>
    void TryLeaveGame()
    {
        if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else
            BackRoleList();
    }

    protected override void OnHide() => App.Preferences.Save();

    static void ChooseNext(Watched<int> choice, int count) => choice.Value = (choice.Value + 1) % count;

    static void DeleteAccount()
    {
        if (RoleManager.GetInstance().GetRoleList().Roles.Count > 1)
            Ask("请先删除其他角色。只剩一个角色时,才能删除账号。");
        else
            View<WaringConfirmDialog>().Create()
                .SetTitle("警告")
                .SetContent("账号里的角色、物品和宝石都会永远消失,无法找回。确定删除账号吗?")
                .AddOkButton(static () => SyncUtils.GetInstance().RequestDeleteAccount(OnAccountDeleted), DeletionDelay)
                .Show();
    }

    static void OnAccountDeleted(Proto.Int32Data? reply)
    {
        if (reply?.Value != SyncUtils.Ok)
        {
            Toast("删除失败");
            return;
        }
        // Put off all further messages: the server would only report that the player is unknown.
        ServerMsgManager.GetInstance().AwaitAnswer(waitsForever: true);
        Toast("删除成功,游戏即将关闭");
        Later(3, App.Current.Quit);
    }
}
