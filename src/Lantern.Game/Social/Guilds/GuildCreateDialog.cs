/*
 * Checks the name for a new guild, asks for confirmation with the price and sends the request.
 * Create runs from the button or the submitted text field, and passes the tidied name to
 * RequestCreation. The dialog closes by itself once GuildManager holds a guild.
 */
using Lantern.Game.Items;

namespace Lantern.Game.Social;

/// <summary>For players without a guild: opens the list of guilds that can be joined, or founds a new one.</summary>
public sealed class GuildCreateDialog : BaseDialog<GuildCreateDialog>
{
    const int TooShortMessage = 38, TooLongMessage = 39;

    TextField inputGuildName = null!;
    CostRow costRow = null!;

    protected override void SetUp()
    {
        inputGuildName.Submitted += _ => Create();
        // The price's colour depends on the stones owned, so each inventory change redraws it.
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => Refresh());
        GuildManager.GetInstance().CloseWhenInGuild(this);
    }

    protected override void OnShow() => inputGuildName.SetTextWithoutNotify("");

    protected override void Refresh() => costRow.Show(Word("创建公会"), Price(), true);

    static string Price()
    {
        var canPay = RoleInventoryManager.GetInstance().GetSpriteStoneNum() >= GuildRules.FoundingCost;
        return $"<color=#{(canPay ? "59C134" : "f33")}>{Word("费用")}{Colon}{GuildRules.FoundingCost:N0}<sprite=20></color>";
    }

    void Create()
    {
        // Tidied before the length checks, so that the name that is measured is also the one
        // confirmed and sent.
        var name = RoleName.Tidy(inputGuildName.Text);
        if (name.Length < GuildRules.MinNameLength)
            View<RequestTextDialog>().ShowFixedMsg(TooShortMessage);
        else if (name.Length > GuildRules.MaxNameLength)
            View<RequestTextDialog>().ShowFixedMsg(TooLongMessage);
        else
            Ask(() => $"{Word("即将创建")} [{Tags.Escape(name)}]\n{Price()}", () => RequestCreation(name));
    }

    void RequestCreation(string name)
    {
        HideAfterPayment();
        // Must come before the request: the server's message about the new guild opens its page
        // only while this flag is set, for at most ten seconds.
        GuildManager.GetInstance().OpenOnAnswer();
        Request(Messages.GuildCreation, new() { Values = { name } });
    }

    void OpenRecruits()
    {
        Hide();
        Open<GuildRecruitListDialog>();
    }

    protected override Node Build() => Window("公会",
        LampRow(9, Theme.Line),
        PrimaryButton("加入公会", OpenRecruits),
        Divider(),
        Column(
            inputGuildName = TextField("公会名称"),
            costRow = CostRow(Button("创建", Create))));
}
