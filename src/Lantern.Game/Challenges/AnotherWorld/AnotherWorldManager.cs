using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>What is known of another world outside its fights: the gates of the day, the player's party there, and who looks for one.</summary>
public sealed class AnotherWorldManager : Singleton<AnotherWorldManager>, IStartsWithGame
{
    /// <summary>Free ones first, then those where somebody fights, the dead last.</summary>
    public readonly WatchedList<AnotherWorldChallenge> challenges = RoleInGame.List<AnotherWorldChallenge>();

    public readonly Watched<AnotherWorldInfo?> info = RoleInGame.Value<AnotherWorldInfo?>(null);

    /// <summary>The party rests until then.</summary>
    public Deadline Rests { get; private set; }

    /// <summary>So many bosses have not been killed yet.</summary>
    public readonly Watched<int> alive = new(0);

    public readonly PagedList<RoleBaseInfo> seekers = new(RoleInGame.List<RoleBaseInfo>());

    /// <summary>One to four orange stars, then one to five red ones.</summary>
    public static string NumberToStar(int number)
    {
        number = Math.Clamp(number, 0, AnotherWorldRules.Difficulties);
        return number < 5 ? $"<color=#FFAA00>{new string('★', number)}</color>" : $"<color=#FF0000>{new string('★', number - 4)}</color>";
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.AnotherWorldChallenges,
            list => challenges.Reset(list.AnotherWorldChallengeValues.OrderBy(static gate => (gate.Status, gate.AnotherWorldChallengeId))));
        messages.On(Messages.AnotherWorld, mine =>
        {
            Rests = Deadline.In(mine.TeamInfo?.StartBattleWaitSecond ?? 0);
            // A member of whom nothing more is said is there all the same.
            foreach (var member in mine.TeamInfo?.RoleInfos ?? [])
                member.RoleBaseInfo ??= new();
            info.Value = mine;
        });
        messages.On(Messages.AnotherWorldSeekers, page => seekers.Reset(page.MemberBaseInfos, page.PageIndex + 1, page.MaxPageIndex + 1));
        challenges.AddListener(gates => alive.Value = gates.Count(static gate => gate.Status != GateStatus.Killed));
    }
}
