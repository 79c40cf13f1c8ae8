using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>What a guild's members know of its bosses before they meet them.</summary>
public sealed class GuildBossManager : Singleton<GuildBossManager>, IStartsWithGame
{
    /// <summary>Hunts that cost nothing today.</summary>
    public readonly Watched<int> freeTimes = RoleInGame.Value(0);

    /// <summary>How far the guild is with those that pay in steps.</summary>
    public readonly WatchedList<GuildShareBossValue> shared = RoleInGame.List<GuildShareBossValue>();

    /// <summary>What is left of those that can be killed.</summary>
    public readonly WatchedList<GuildBossValue> worn = RoleInGame.List<GuildBossValue>();

    /// <summary>When each of the shared ones is new again, by its number.</summary>
    readonly Dictionary<int, Deadline> ends = [];

    public Deadline EndOf(GuildShareBossValue boss) => ends.GetValueOrDefault(boss.BossIndex);

    public static IEnumerable<GuildHunterBossTemplate> Bosses(GuildBossType kind) =>
        ScriptObjectManager.GetInstance().GetGuildHunterBossTemplates().Where(boss => boss.level.Value > 0 && boss.guildBossType == kind)
            .OrderBy(static boss => boss.level.Value);

    /// <summary>What a guild of that level lacks; nothing for one that is large enough.</summary>
    public static string ConditionOf(int level) =>
        (GuildManager.GetInstance().guild.Value?.GuildLevel ?? 0) < level ? Word($"要求 Lv.{level} 公会") : "";

    /// <summary>Begins a fight, unless the player is in one.</summary>
    public static void Challenge(Action begin)
    {
        if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作", 2);
        else
            begin();
    }

    /// <summary>Who goes along to a boss. Into the guild's own halls nobody else comes.</summary>
    public static IEnumerable<Posed> Party(bool ofGuild = false)
    {
        var own = SyncUtils.GetInstance().GetRoleId();
        var guild = TeamManager.GetInstance().GetMineEncryptionTeamMemberValue()?.encryptionRoleStateData.guildName;
        return TeamManager.GetInstance().members.Select(static member => member.encryptionTeamMemberValue.encryptionRoleStateData)
            .Where(state => !ofGuild || state.id == own || state.guildName == guild)
            .Select(state => Posed.Hero(state.jobId, state.skinIndex) with
            {
                Name = state.name, NameColor = state.id == own ? Theme.Jade : Theme.Paper, Line = $"L{state.unlockLevel}"
            });
    }

    protected override void Init()
    {
        // In the next one they are as its members have left them.
        GuildManager.GetInstance().guild.AddListener(guild =>
        {
            if (guild is not null)
                return;
            shared.Forget();
            worn.Forget();
        });
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.GuildHunterBossTimes, left => freeTimes.Value = Math.Max(0, left.Value));
        // Those that aren't named are as they were.
        messages.On(Messages.GuildShareBosses, info => worn.Reset(info.GuildBossValues.Concat(worn).DistinctBy(static boss => boss.Index)));
        messages.On(Messages.GuildShareBossesV2, data =>
        {
            foreach (var boss in data.GuildShareBossValues)
                ends[boss.BossIndex] = EndOf(boss).Again(boss.LeftTime);
            shared.Reset(data.GuildShareBossValues.Where(static boss => ScriptObjectManager.GetInstance().GetGuildShareBossTemplate(boss.BossIndex) is not null)
                .OrderBy(static boss => boss.BossIndex));
        });
    }
}
