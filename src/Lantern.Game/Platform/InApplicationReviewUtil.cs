using Lantern.Game.Foundation.Widgets;

namespace Lantern.Game.Platform;

/// <summary>What the game asks of a store that lets players review a game without leaving it.</summary>
public interface IStoreReview
{
    /// <summary>Prepares it; <see cref="LaunchReviewFlow"/> shows it.</summary>
    Task<ReviewErrorCode> RequestReviewFlow();

    Task<ReviewErrorCode> LaunchReviewFlow();
}

public enum ReviewErrorCode
{
    NoError,
    ErrorRequestingFlow,
    ErrorLaunchingFlow,
    PlayStoreNotFound,
}

/// <summary>Lets the store ask for a review. What comes of it the player sees there, and a failure only the log.</summary>
public sealed class InApplicationReviewUtil : Singleton<InApplicationReviewUtil>
{
    /// <summary>Nothing where there is no such store; the program of the device sets it.</summary>
    public IStoreReview? Service { get; set; }

    public static void OpenReview() => App.Current.MainThread.Run(async () =>
    {
        var (store, log) = (GetInstance().Service, RuntimeLog.GetInstance());
        log.Print("OpenAndroidReview Start!");
        var result = store is null ? ReviewErrorCode.PlayStoreNotFound : await store.RequestReviewFlow();
        if (result == ReviewErrorCode.NoError)
        {
            log.Print("requestFlowOperation.GetResult()");
            result = await store!.LaunchReviewFlow();
        }
        log.Print(result == ReviewErrorCode.NoError ? "OpenAndroidReview End!" : "requestFlowOperation Error");
        if (result != ReviewErrorCode.NoError)
            LogUtil.E($"requestFlowOperation Error:{result}");
    });
}
