namespace Lantern.Game.Net;

/// <summary>Regular requests to the server that don't belong to a single feature.</summary>
public sealed class RegularRequests : Singleton<RegularRequests>, IStartsWithGame
{
    protected override void Init()
    {
        GameManager.GetInstance().SetJob(ClockJob.HeartBeat, Beat);
        GameManager.GetInstance().SetJob(ClockJob.News, AskForNews);
    }

    /// <summary>Reports to the server that the player is online, and the display language.</summary>
    public static void Beat() => Request(Messages.HeartBeat, new() { Values = { SyncUtils.Language } });

    static void AskForNews()
    {
        foreach (var news in (IRequest[])[Messages.NewMails, Messages.GuildDungeonTime, Messages.NewAuctions, Messages.AnotherWorldChallenges])
            Request(news);
    }
}
