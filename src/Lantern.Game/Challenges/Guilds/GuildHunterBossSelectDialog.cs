using Lantern.Game.Role;
using Lantern.Game.Social;

namespace Lantern.Game.Challenges;

/// <summary>Lets the player choose how strong the hunted boss is. Stronger ones require a higher guild level. Levels above that of the hero are red.</summary>
public sealed class GuildHunterBossSelectDialog : BaseDialog<GuildHunterBossSelectDialog>
{
    RowList<GuildHunterBossTemplate, UiGuildHunterBossSelectItem> content = null!;

    protected override void SetUp() => GuildManager.GetInstance().guild.Bind(this, _ => Refresh());

    /// <summary>Lists the bosses, the hardest first.</summary>
    protected override void Refresh() => content.Show(GuildBossManager.Bosses(GuildBossType.HunterBoss).Reverse());

    protected override Node Build() => Window("挑战", content = Rows<GuildHunterBossTemplate, UiGuildHunterBossSelectItem>(Column().Spacing(Theme.SmallGap)));
}

sealed class UiGuildHunterBossSelectItem : ListRow<GuildHunterBossTemplate>
{
    Image diffIcon = null!;
    Label txName = null!;
    Label txLevel = null!;
    Label txGuildLimit = null!;
    Button button = null!;

    protected override void Show(GuildHunterBossTemplate boss)
    {
        var condition = GuildBossManager.GuildLevelCondition(boss.unlockLevel.Value);
        txName.Text = ItemUtil.GetInstance().GetDiffName(boss.diffType);
        txName.Color = diffIcon.Color = ItemUtil.GetInstance().GetDiffColor(boss.diffType);
        diffIcon.Sprite = Icons.Get(boss.sprite);
        txLevel.Text = $"Lv.{boss.level}";
        txLevel.Color = RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value < boss.level.Value ? Theme.Cinnabar : Theme.MutedPaper;
        txGuildLimit.Text = condition;
        button.Interactable = condition == "";
    }

    /// <summary>Begins the hunt and closes the dialog, because some servers would begin another hunt on a second tap.</summary>
    void Challenge() => GuildBossManager.Challenge(() =>
    {
        GuildHunterBossManager.GetInstance().Challenge(Item.index.Value);
        View<GuildHunterBossSelectDialog>().Hide();
    });

    protected override Node Build() => button = Button(Row(
        diffIcon = Icon("", 64), (txName = Text("", 34)).Bold().OneLine(), txLevel = Muted().OneLine().GrowX(),
        (txGuildLimit = Text()).OneLine().Right())
        .Padding(new Insets(Theme.Margin, 0)).Height(104), Challenge);
}
