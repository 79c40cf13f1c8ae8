using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The server's data about the bosses of the guild, outside their fights.</summary>
public sealed class GuildBossManager : Singleton<GuildBossManager>, IStartsWithGame
{
    /// <summary>Number of fights against the boss of the guild hunt that still cost nothing today.</summary>
    public readonly Watched<int> freeHunts = RoleInGame.Value(0);

    /// <summary>The guild's progress against the bosses that can't be killed. The guild is rewarded for the damage of all its members.</summary>
    public readonly WatchedList<GuildShareBossValue> immortalBosses = RoleInGame.List<GuildShareBossValue>();

    /// <summary>The remaining health of the bosses that can be killed.</summary>
    public readonly WatchedList<GuildBossValue> killableBosses = RoleInGame.List<GuildBossValue>();

    /// <summary>When each boss in <see cref="immortalBosses"/> is reset, by boss index.</summary>
    readonly Dictionary<int, Deadline> resetTimes = [];

    public Deadline ResetTimeOf(GuildShareBossValue boss) => resetTimes.GetValueOrDefault(boss.BossIndex);

    public static IEnumerable<GuildHunterBossTemplate> Bosses(GuildBossType kind) =>
        ScriptObjectManager.GetInstance().GetGuildHunterBossTemplates().Where(boss => boss.level.Value > 0 && boss.guildBossType == kind)
            .OrderBy(static boss => boss.level.Value);

    /// <summary>Returns the guild level that is required, or an empty text if the guild has reached it.</summary>
    public static string GuildLevelCondition(int level) =>
        (GuildManager.GetInstance().guild.Value?.GuildLevel ?? 0) < level ? Word($"要求 Lv.{level} 公会") : "";

    /// <summary>Runs an action that begins a fight, unless another fight is running.</summary>
    public static void Challenge(Action begin)
    {
        if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作", 2);
        else
            begin();
    }

    /// <summary>Returns the figures of the party's members, optionally only of those in the player's guild.</summary>
    public static IEnumerable<PosterFigure> PartyFigures(bool guildOnly = false)
    {
        var ownId = SyncUtils.GetInstance().GetRoleId();
        var guild = TeamManager.GetInstance().GetMineEncryptionTeamMemberValue()?.encryptionRoleStateData.guildName;
        return TeamManager.GetInstance().members.Select(static member => member.encryptionTeamMemberValue.encryptionRoleStateData)
            .Where(state => !guildOnly || state.id == ownId || state.guildName == guild)
            .Select(state => PosterFigure.Hero(state.jobId, state.skinIndex) with
            {
                Name = state.name, NameColor = state.id == ownId ? Theme.Jade : Theme.Paper, Subtitle = $"L{state.unlockLevel}"
            });
    }

    protected override void Init()
    {
        // The data doesn't apply to the next guild.
        GuildManager.GetInstance().guild.AddListener(guild =>
        {
            if (guild is not null)
                return;
            immortalBosses.Forget();
            killableBosses.Forget();
        });
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.GuildHunterBossTimes, huntsLeft => freeHunts.Value = Math.Max(0, huntsLeft.Value));
        // Bosses that the message doesn't contain are unchanged.
        messages.On(Messages.GuildShareBosses, info => killableBosses.Reset(info.GuildBossValues.Concat(killableBosses).DistinctBy(static boss => boss.Index)));
        messages.On(Messages.GuildShareBossesV2, data =>
        {
            foreach (var boss in data.GuildShareBossValues)
                resetTimes[boss.BossIndex] = ResetTimeOf(boss).Resync(boss.LeftTime);
            immortalBosses.Reset(data.GuildShareBossValues.Where(static boss =>
                ScriptObjectManager.GetInstance().GetGuildShareBossTemplate(boss.BossIndex) is not null)
                .OrderBy(static boss => boss.BossIndex));
        });
    }
}
