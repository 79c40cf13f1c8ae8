using Lantern.Game.Foundation.Widgets;

namespace Lantern.Game.Platform;

/// <summary>A store that lets players review the game without leaving it.</summary>
public interface IStoreReview
{
    /// <summary>Prepares the review; <see cref="LaunchReviewFlow"/> shows it.</summary>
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

/// <summary>Lets the store ask the player for a review. A failure is only logged.</summary>
public sealed class InApplicationReviewUtil : Singleton<InApplicationReviewUtil>
{
    /// <summary>The store, or null if the device has none.</summary>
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
