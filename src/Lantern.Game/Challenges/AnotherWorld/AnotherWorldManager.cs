using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>
/// The server's data about another world, outside its fights: the gates of the day, the player's party, and the players who are looking for
/// a party.
/// </summary>
public sealed class AnotherWorldManager : Singleton<AnotherWorldManager>, IStartsWithGame
{
    /// <summary>
    /// The gates of the day, each of which leads to one fight: free ones first, then those with a running fight, then those already beaten.
    /// </summary>
    public readonly WatchedList<AnotherWorldChallenge> challenges = RoleInGame.List<AnotherWorldChallenge>();

    public readonly Watched<AnotherWorldInfo?> info = RoleInGame.Value<AnotherWorldInfo?>(null);

    /// <summary>When the party can begin the next fight.</summary>
    public Deadline NextFightAt { get; private set; }

    /// <summary>Number of gates that haven't been beaten yet.</summary>
    public readonly Watched<int> unbeatenGates = new(0);

    public readonly PagedList<RoleBaseInfo> seekers = new(RoleInGame.List<RoleBaseInfo>());

    /// <summary>Returns a difficulty as stars: 1 to 4 as orange ones, 5 to 9 as one to five red ones.</summary>
    public static string NumberToStar(int number)
    {
        number = Math.Clamp(number, 0, AnotherWorldRules.Hardest);
        return number < 5 ? $"<color=#FFAA00>{new string('★', number)}</color>" : $"<color=#FF0000>{new string('★', number - 4)}</color>";
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.AnotherWorldChallenges,
            list => challenges.Reset(list.AnotherWorldChallengeValues.OrderBy(static gate => (gate.Status, gate.AnotherWorldChallengeId))));
        messages.On(Messages.AnotherWorld, mine =>
        {
            NextFightAt = Deadline.In(mine.TeamInfo?.StartBattleWaitSecond ?? 0);
            // Some members come without any data about their role.
            foreach (var member in mine.TeamInfo?.RoleInfos ?? [])
                member.RoleBaseInfo ??= new();
            info.Value = mine;
        });
        messages.On(Messages.AnotherWorldSeekers, page => seekers.Reset(page.MemberBaseInfos, page.PageIndex + 1, page.MaxPageIndex + 1));
        challenges.AddListener(gates => unbeatenGates.Value = gates.Count(static gate => gate.Status != ChallengeStatus.Killed));
    }
}
