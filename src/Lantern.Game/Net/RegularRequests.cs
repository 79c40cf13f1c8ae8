namespace Lantern.Game.Net;

/// <summary>What the clock asks the server by itself, and no single feature does.</summary>
public sealed class RegularRequests : Singleton<RegularRequests>, IStartsWithGame
{
    protected override void Init()
    {
        GameManager.GetInstance().SetJob(ClockJob.HeartBeat, Beat);
        GameManager.GetInstance().SetJob(ClockJob.News, AskForNews);
    }

    /// <summary>Says that the player is there, and in which language.</summary>
    public static void Beat() => Request(Messages.HeartBeat, new() { Values = { SyncUtils.Language } });

    static void AskForNews()
    {
        foreach (var news in (IRequest[])[Messages.NewMails, Messages.GuildDungeonTime, Messages.NewAuctions, Messages.AnotherWorldChallenges])
            Request(news);
    }
}
