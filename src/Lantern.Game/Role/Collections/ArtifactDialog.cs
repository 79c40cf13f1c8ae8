/*
 * Shows a summary card above one row per artifact. Opening the dialog requests the progress; the
 * answer lands in ArtifactManager.progress, and its binding calls Refresh. A change of the team
 * members does the same, because the summary is read from the hero's own team entry. The rows
 * don't use that entry: each looks up its count in ArtifactManager, and a press opens
 * ArtifactInfoDialog for its artifact.
 */
using Lantern.Game.World;

namespace Lantern.Game.Role;

/// <summary>Lists all artifacts with their progress, and shows their total bonus.</summary>
public sealed class ArtifactDialog : BaseDialog<ArtifactDialog>
{
    static readonly IReadOnlyList<ArtifactTemplate> artifactTemplates = [.. ScriptObjectManager.GetInstance().GetArtifactTemplates()];

    Label txProgressRate = null!;
    Slider slProgress = null!;
    Label txTotalState = null!;
    RowList<ArtifactTemplate, UiArtifactItem> cells = null!;

    protected override void SetUp()
    {
        ArtifactManager.GetInstance().progress.Bind(this, _ => Refresh());
        TeamManager.GetInstance().members.Bind(this, _ => Refresh());
    }

    protected override void OnShow() => Request(Messages.ArtifactProgress);

    /// <summary>Fills the view. The total bonus comes from the data about the hero as a party member.</summary>
    protected override void Refresh()
    {
        // Without a team entry for the hero, the summary keeps its former content, but the rows
        // below are still shown.
        if (TeamManager.GetInstance().GetMineEncryptionTeamMemberValue()?.encryptionRoleArtifactData is { } bonuses)
        {
            var (completedLevels, total) = (bonuses.currentTotalLevel, artifactTemplates.Sum(static artifact => artifact.LevelCount));
            txProgressRate.Text = ArtifactTexts.Share(completedLevels, total);
            // The cast avoids integer division, and Max avoids dividing by zero: 30 of 120 levels
            // give 0.25, and 0 of 0 gives 0.
            slProgress.Value = (float)completedLevels / Math.Max(1, total);
            txTotalState.Text = ArtifactTexts.Total(bonuses);
            txTotalState.Node.Active = txTotalState.Text != "";
        }
        // The templates stay the same; what changes is the progress that each row reads when it is
        // shown.
        cells.Show(artifactTemplates);
    }

    protected override Node Build() => Page("神器",
        Card(
            Row(Heading("收集进度").GrowX(), txProgressRate = Text("", 34, Theme.Gold).Bold()),
            slProgress = Bar(Theme.Gold, 14),
            txTotalState = Text("", Theme.SmallText, Theme.Jade)).Awaits(ArtifactManager.GetInstance().progress),
        Muted("交出材料就能点亮称号,点亮的每一级都让你在战斗中更强。", Theme.SmallText),
        Scroll(cells = Rows<ArtifactTemplate, UiArtifactItem>(Column().Spacing(12))).Awaits(ArtifactManager.GetInstance().progress));
}

sealed class UiArtifactItem : ListRow<ArtifactTemplate>
{
    ItemSlot icon = null!;
    Label txName = null!;
    Label txText = null!;
    Label txProgress = null!;
    Slider slProgress = null!;

    protected override void Show(ArtifactTemplate artifact)
    {
        // An artifact that the latest progress message doesn't mention counts as 0 completed
        // levels.
        var (completedLevels, total) = (ArtifactManager.GetInstance().GetProgress(artifact), artifact.LevelCount);
        icon.Sprite = Icons.Get(artifact.sprite);
        // Glows when no level is left: 12 of 12 glows, 11 of 12 doesn't.
        icon.Glows = completedLevels == total;
        txName.Text = artifact.GetName();
        txText.Text = artifact.GetGlobalDesc();
        txProgress.Text = $"({completedLevels}/{total})";
        slProgress.Value = (float)completedLevels / Math.Max(1, total);
    }

    protected override Node Build()
    {
        (icon = ItemSlot(120)).Color = Theme.Gold;
        // Item is read at the press, not while building, so the row opens the artifact that it
        // shows at that time.
        return Button(Row(icon, Column(
            txName = Text("", 34).Bold(),
            txText = Muted("", Theme.SmallText),
            Row((slProgress = Bar(Theme.Gold, 12)).GrowX(), txProgress = Text("", Theme.SmallText).Bold())).Spacing(6).GrowX()).Padding(Theme.Gap),
            () => View<ArtifactInfoDialog>().Show(Item));
    }
}
