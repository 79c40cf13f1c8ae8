using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Role;

/// <summary>Selects which rows of an artifact are listed, and at which level.</summary>
public enum ArtifactProgressType
{
    /// <summary>Rows that have a level left to complete, including those in progress.</summary>
    UnStart,
    InProgress,
    OnComplete,
}

/// <summary>A row of an artifact at one level. Only a level in progress has items that were handed in.</summary>
public sealed record ArtifactItem(ArtifactTemplate Artifact, ArtifactStateInfo Row, int Level, ArtifactProgressType Type,
    IReadOnlyList<ArtifactRowItemValue> HandedIn)
{
    public ArtifactValue Value => Row.artifactValues[Level - 1];

    public int GetHandedIn(KeyValue<ItemTemplate, IntValue> need) => Type == ArtifactProgressType.OnComplete ? need.value.Value
        : HandedIn.FirstOrDefault(item => item.Index == need.key.index.Value && item.ItemType == (int)need.key.itemType)?.Value ?? 0;

    /// <summary>Returns whether the role has any of the items that are still missing.</summary>
    public bool CanHandIn(KeyValue<ItemTemplate, IntValue> need) => GetHandedIn(need) < need.value.Value && GetOwned(need) > 0;

    static int GetOwned(KeyValue<ItemTemplate, IntValue> need) =>
        RoleInventoryManager.GetInstance().GetSpare(need.key, need.value.Value).Sum(RoleInventoryManager.NumberOf)
        + StorageBoxManager.GetInstance().GetRoleStorageItemNumber(need.key.index.Value, (int)need.key.itemType, true);
}

/// <summary>
/// Holds the progress of the role's artifacts. Each artifact has several rows with several levels. Handing in all items of a level completes it, which
/// strengthens the hero.
/// </summary>
public sealed class ArtifactManager : Singleton<ArtifactManager>, IStartsWithGame
{
    readonly Dictionary<int, ArtifactRowInfo> completedLevels = [];
    readonly Dictionary<int, ArtifactRowInfo> rowsInProgress = [];

    /// <summary>Number of messages about rows that have arrived. Views that show rows bind to it.</summary>
    public readonly Watched<int> rowMessageCount = RoleInGame.Value(0);

    /// <summary>Number of completed levels of each artifact, from the latest answer of the server.</summary>
    public readonly Watched<ArtifactProgressInfo> progress = RoleInGame.Value(new ArtifactProgressInfo());

    /// <summary>Returns the rows of an artifact that match <paramref name="type"/>, in the order of the game data.</summary>
    public List<ArtifactItem> GetArtifactStateInfos(ArtifactTemplate artifact, ArtifactProgressType type) =>
        [.. artifact.artifactInfos.Select(row => FindItem(artifact, row, type)).OfType<ArtifactItem>()];

    /// <summary>Returns the number of completed levels, added up over all rows.</summary>
    public int GetProgress(ArtifactTemplate artifact) =>
        progress.Value.ArtifactProgressValues.FirstOrDefault(value => value.ArtifactIndex == artifact.index.Value)?.Progress ?? 0;

    public void RequestRows(ArtifactTemplate artifact)
    {
        Request(Messages.FinishedArtifactRows, artifact.index.Value);
        Request(Messages.OpenArtifactRows, artifact.index.Value);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.FinishedArtifactRows, info => Save(completedLevels, info));
        messages.On(Messages.OpenArtifactRows, info => Save(rowsInProgress, info));
        messages.On(Messages.ArtifactProgress, info => progress.Value = info);
        RoleInGame.GetInstance().AddListener(OnRoleEvent);
    }

    void OnRoleEvent(RoleEvent roleEvent)
    {
        if (roleEvent != RoleEvent.Changes)
            return;
        completedLevels.Clear();
        rowsInProgress.Clear();
    }

    void Save(Dictionary<int, ArtifactRowInfo> infos, ArtifactRowInfo info)
    {
        infos[info.ArtifactIndex] = info;
        rowMessageCount.Value++;
    }

    ArtifactItem? FindItem(ArtifactTemplate artifact, ArtifactStateInfo row, ArtifactProgressType type)
    {
        var doneLevel = Find(completedLevels, artifact, row)?.CurrentLevel ?? 0;
        var inProgress = Find(rowsInProgress, artifact, row);
        var level = type == ArtifactProgressType.OnComplete ? doneLevel
            : inProgress?.CurrentLevel ?? (type == ArtifactProgressType.UnStart ? doneLevel + 1 : 0);
        return level < 1 || level > row.artifactValues.Count ? null
            : new(artifact, row, level, type, type == ArtifactProgressType.OnComplete ? [] : inProgress?.ArtifactRowItemValues ?? []);
    }

    static ArtifactRowValue? Find(Dictionary<int, ArtifactRowInfo> infos, ArtifactTemplate artifact, ArtifactStateInfo row) =>
        infos.GetValueOrDefault(artifact.index.Value)?.ArtifactRowValues.FirstOrDefault(value => value.RowIndex == row.rowIndex.Value);
}
