using Lantern.Game.Items;

namespace Lantern.Game.Role;

/// <summary>Shows the rows of one artifact, the items that each row needs for its next level, and which of these the role has.</summary>
public sealed class ArtifactInfoDialog : BaseDialog<ArtifactInfoDialog>
{
    /// <summary>The chosen tab. It is kept when the dialog closes.</summary>
    ArtifactProgressType artifactProgressType;
    ArtifactTemplate? artifactTemplate;
    WindowRoot page = null!;
    ItemSlot artifactIcon = null!;
    Label txProgress = null!;
    Slider slProgress = null!;
    Label txCurrentState = null!;
    RowList<ArtifactItem, UiArtifactRow> content = null!;

    public void Show(ArtifactTemplate artifactTemplate)
    {
        this.artifactTemplate = artifactTemplate;
        Show();
        ArtifactManager.GetInstance().RequestRows(artifactTemplate);
    }

    protected override void SetUp()
    {
        ArtifactManager.GetInstance().rowMessageCount.Bind(this, _ => Refresh());
        // After a lost connection, the progress is requested again. The answer to handing in an item may have got lost as well, so also request the rows.
        ServerMsgManager.GetInstance().On(Messages.ArtifactProgress, _ =>
        {
            if (IsShown && artifactTemplate is { } artifact)
                ArtifactManager.GetInstance().RequestRows(artifact);
        });
        foreach (var list in Enum.GetValues<ItemType>())
            RoleInventoryManager.GetInstance().GetList(list).Bind(this, _ => content.Refresh());
        StorageBoxManager.GetInstance().storage.Bind(this, _ => content.Refresh());
    }

    /// <summary>Requests the progress for the list of artifacts behind this dialog.</summary>
    protected override void OnHide() => Request(Messages.ArtifactProgress);

    protected override void Refresh()
    {
        if (artifactTemplate is not { } artifact)
            return;
        var manager = ArtifactManager.GetInstance();
        var completed = manager.GetArtifactStateInfos(artifact, ArtifactProgressType.OnComplete);
        var (completedLevels, total) = (completed.Sum(static row => row.Level), artifact.LevelCount);
        page.Title.Text = artifact.GetName();
        artifactIcon.Sprite = Icons.Get(artifact.sprite);
        txProgress.Text = ArtifactTexts.Share(completedLevels, total);
        slProgress.Value = (float)completedLevels / Math.Max(1, total);
        txCurrentState.Text = ArtifactTexts.Total(completed);
        txCurrentState.Node.Active = completed.Count > 0;
        content.Show(manager.GetArtifactStateInfos(artifact, artifactProgressType).Where(static row => !row.Row.hideInlist));
    }

    void Choose(ArtifactProgressType type)
    {
        artifactProgressType = type;
        Refresh();
    }

    protected override Node Build()
    {
        var first = TypeTab("未点亮", ArtifactProgressType.UnStart);
        (artifactIcon = ItemSlot(96)).Color = Theme.Gold;
        page = Page("神器",
            Card(Row(artifactIcon, Column(
                Row((slProgress = Bar(Theme.Gold, 14)).GrowX(), txProgress = Text("", 30, Theme.Gold).Bold()),
                txCurrentState = Text("", Theme.SmallText, Theme.Jade)).GrowX())),
            Tabs(first, TypeTab("进行中", ArtifactProgressType.InProgress), TypeTab("已点亮", ArtifactProgressType.OnComplete)),
            Scroll(content = Rows<ArtifactItem, UiArtifactRow>(Column().Spacing(12))));
        first.SetIsOnWithoutNotify(true);
        return page;
    }

    Toggle TypeTab(string name, ArtifactProgressType type) => Tab(name, isOn => { if (isOn) Choose(type); });
}

/// <summary>Lists all levels of one row of an artifact.</summary>
public sealed class ArtifactRowInfoDialog : BaseDialog<ArtifactRowInfoDialog>
{
    RowList<ArtifactItem, UiArtifactRow> content = null!;

    public void Show(ArtifactTemplate artifact, ArtifactStateInfo row)
    {
        var doneLevel = ArtifactManager.GetInstance().GetArtifactStateInfos(artifact, ArtifactProgressType.OnComplete)
            .Find(item => item.Row == row)?.Level ?? 0;
        content.Show(row.artifactValues.Select((_, index) =>
            new ArtifactItem(artifact, row, index + 1, index < doneLevel ? ArtifactProgressType.OnComplete : ArtifactProgressType.UnStart, [])));
        Show();
    }

    protected override Node Build() => Window("各级一览", Scroll(content = Rows<ArtifactItem, UiArtifactRow>(Column().Spacing(12))));
}
