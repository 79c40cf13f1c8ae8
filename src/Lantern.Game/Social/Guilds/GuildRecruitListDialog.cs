/*
 * Shows a paged list of guilds, where a tap on a row opens the guild's details. Opening the dialog
 * restarts the shared list in GuildManager and requests the first page. The rows and the pager are
 * both bound to that list, so the dialog keeps no copy of the guilds. Turning a page goes through
 * GoTo, which sends the request.
 */
using Proto;

namespace Lantern.Game.Social;

/// <summary>Lists the guilds that accept new members, page by page.</summary>
public sealed class GuildRecruitListDialog : BaseDialog<GuildRecruitListDialog>
{
    /// <summary>
    /// The pager counts from 1 but the request counts from 0, so page 1 is requested as 0 and page
    /// 3 as 2.
    /// </summary>
    static void GoTo(int page) => Request(Messages.GuildRecruits, page - 1);

    protected override void SetUp() => GuildManager.GetInstance().CloseWhenInGuild(this);

    protected override void OnShow()
    {
        GuildManager.GetInstance().recruitingGuilds.Restart();
        GoTo(1);
    }

    protected override Node Build() => Window("加入公会",
        Scroll(Rows<GuildNormalInfo, UiGuildListItemView>(124, "现在没有公会招人。").Shows(GuildManager.GetInstance().recruitingGuilds.items))
            .NeverShrinks(),
        Row(Spacer(), Pager(GoTo).Shows(GuildManager.GetInstance().recruitingGuilds), Spacer()));
}

/// <summary>Row of a guild: a lantern with its level, its name and the number of members.</summary>
sealed class UiGuildListItemView : ListRow<GuildNormalInfo>
{
    GuildLevelLamp lamp = null!;
    Label txGuildName = null!;
    Slider slMembers = null!;
    Label txMemberInfo = null!;

    protected override void Show(GuildNormalInfo guild)
    {
        lamp.Level = guild.GuildLevel;
        txGuildName.Text = guild.GuildName;
        // The cast avoids integer division, which would show 30 of 40 members as 0 instead of
        // 0.75. The divisor is at least 1, so a maximum of 0 can't cause a division by zero.
        slMembers.Value = (float)guild.GuildMemberNum / Math.Max(1, guild.GuildMaxMemberNum);
        txMemberInfo.Text = $"{guild.GuildMemberNum}/{guild.GuildMaxMemberNum}";
    }

    protected override Node Build() => Button(
        Row(
            lamp = Node.Create<GuildLevelLamp>(),
            Column(
                txGuildName = Text("", 32).Verbatim().Bold().OneLine(),
                Row(slMembers = Bar(Theme.Gold).GrowX(), txMemberInfo = Text("", Theme.SmallText).OneLine().Right().Width(90))).Spacing(4).GrowX())
            .Padding(new Insets(Theme.Gap, 0)),
        () => View<OtherGuildInfoDialog>().Show(Item));
}

/// <summary>A lit lantern with the guild's level on it.</summary>
sealed class GuildLevelLamp : Component
{
    Label txLevel = null!;

    public int Level { set => txLevel.Text = $"{value}"; }

    protected override Node Build() => Layer(
        Icon("lamp", 96, Theme.Gold).Stretch(),
        (txLevel = Text("", 34, Theme.Ink)).Bold().Pin(0.5f, 0.5f)).Size(96, 96);
}
