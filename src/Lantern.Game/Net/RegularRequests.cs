namespace Lantern.Game.Net;

/// <summary>Regular requests to the server that don't belong to a single feature.</summary>
public sealed class RegularRequests : Singleton<RegularRequests>, IStartsWithGame
{
    protected override void Init()
    {
        GameManager.GetInstance().SetJob(ClockJob.SendHeartbeat, SendHeartbeat);
        GameManager.GetInstance().SetJob(ClockJob.RequestNews, RequestNews);
    }

    /// <summary>Tells the server that the player is online, and in which language the game is displayed.</summary>
    public static void SendHeartbeat() => Request(Messages.HeartBeat, new() { Values = { SyncUtils.Language } });

    static void RequestNews()
    {
        foreach (var news in (IRequest[])[Messages.NewMails, Messages.GuildDungeonTime, Messages.NewAuctions, Messages.AnotherWorldChallenges])
            Request(news);
    }
}
