using Proto;

namespace Lantern.Game.Social;

/// <summary>Shows how the guild accepts new members. The leader and the managers can change it.</summary>
sealed class GuildRecruitSettings : Component
{
    static readonly string[] recruitSettingsTexts = ["不招人", "直接加入", "申请加入"];

    int setting;
    Label txRecruitSettings = null!;
    Button btRecruitLeft = null!;
    Button btRecruitRight = null!;

    protected override void Wake() => GuildManager.GetInstance().guild.Bind(this, Show);

    /// <summary>Shows the guild's setting. Does nothing for an unknown value.</summary>
    void Show(RoleGuildInfo? guild)
    {
        if (guild is null || recruitSettingsTexts.ElementAtOrDefault(guild.Recruit) is not { } text)
            return;
        setting = guild.Recruit;
        txRecruitSettings.Text = Word(text);
        var isManager = GuildRules.CanManage(GuildManager.GetInstance().Office);
        btRecruitLeft.Interactable = isManager && setting > 0;
        btRecruitRight.Interactable = isManager && setting < recruitSettingsTexts.Length - 1;
    }

    /// <summary>Requests the previous or next setting. Quick taps add up, even before the server has answered.</summary>
    void MoveBy(int step) => Request(Messages.GuildRecruiting, setting = Math.Clamp(setting + step, 0, recruitSettingsTexts.Length - 1));

    Button Arrow(string icon, int step) =>
        Button(Row(Icon(icon, 40, Theme.Paper)).Aligned(Align.Center, Align.Center).Size(88, Theme.TouchSize), () => MoveBy(step));

    protected override Node Build() => Row(
        Muted("招收成员").OneLine(),
        btRecruitLeft = Arrow("chevron-left", -1),
        txRecruitSettings = Text().Bold().Centered().OneLine().GrowX(),
        btRecruitRight = Arrow("chevron-right", 1)).Spacing(Theme.SmallGap);
}
