using Proto;

namespace Lantern.Game.Social;

/// <summary>The guilds that take people in, page by page.</summary>
public sealed class GuildRecruitListDialog : BaseDialog<GuildRecruitListDialog>
{
    RowList<GuildNormalInfo, UiGuildListItemView> guilds = null!;

    static void Turn(int page) => Request(Messages.GuildRecruits, page - 1);

    protected override void SetUp()
    {
        GuildManager.GetInstance().CloseForMembers(this);
        GuildManager.GetInstance().appliedTo.Bind(this, _ => guilds.Refresh());
    }

    protected override void OnShow()
    {
        Request(Messages.GuildsAppliedTo);
        Turn(1);
    }

    protected override Node Build() => Window("加入公会",
        Scroll(guilds = Rows<GuildNormalInfo, UiGuildListItemView>(124, "现在没有公会招人。").Shows(GuildManager.GetInstance().recruits.items)),
        Row(Pager(Turn).Shows(GuildManager.GetInstance().recruits)));
}

/// <summary>A lantern with the guild's level, its name, and how full it is.</summary>
sealed class UiGuildListItemView : ListRow<GuildNormalInfo>
{
    GuildLevelLamp lamp = null!;
    Label txGuildName = null!;
    Label txApplied = null!;
    Slider slMembers = null!;
    Label txMemberInfo = null!;

    protected override void Show(GuildNormalInfo guild)
    {
        lamp.Level = guild.GuildLevel;
        txGuildName.Text = guild.GuildName;
        txApplied.Node.Active = GuildManager.GetInstance().appliedTo.Contains(guild.GuildId);
        slMembers.Value = (float)guild.GuildMemberNum / Math.Max(1, guild.GuildMaxMemberNum);
        txMemberInfo.Text = $"{guild.GuildMemberNum}/{guild.GuildMaxMemberNum}";
    }

    protected override Node Build() => Button(
        Row(
            lamp = Node.Create<GuildLevelLamp>(),
            Column(
                Row(txGuildName = Text("", 32).Plain().Bold().OneLine().GrowX(), txApplied = Text("已申请", Theme.SmallText, Theme.Jade).Bold().OneLine()),
                Row(slMembers = Bar(Theme.Gold).GrowX(), txMemberInfo = Text("", Theme.SmallText).OneLine().Right().Width(90))).Spacing(4).GrowX())
            .Padding(new Insets(Theme.Gap, 0)),
        () => View<OtherGuildInfoDialog>().Show(Item));
}

/// <summary>A lit lantern that bears a number.</summary>
sealed class GuildLevelLamp : Component
{
    Label txLevel = null!;

    public int Level { set => txLevel.Text = $"{value}"; }

    protected override Node Build() => Layer(
        Icon("lamp", 96, Theme.Gold).Stretch(),
        (txLevel = Text("", 34, Theme.Ink)).Bold().Pin(0.5f, 0.5f)).Size(96, 96);
}
