using Lantern.Game.Role;

namespace Lantern.Game.Hud;

/// <summary>The player's own hero: who it is, and how far the next level is.</summary>
sealed class HeroCard : Component
{
    ItemSlot portrait = null!;
    Label txName = null!;
    Label txJob = null!;
    Label txExp = null!;
    Label txSoulExp = null!;
    Slider slExp = null!;

    protected override void Wake() => RoleManager.GetInstance().AddCurrentRoleStateChangedListener(Show);

    protected override void OnDestroy() => RoleManager.GetInstance().RemoveCurrentRoleStateChangedListener(Show);

    void Show(LocalRoleState? role)
    {
        if (role is null)
            return;
        var job = ScriptObjectManager.GetInstance().GetJobTemplate(role.job.Value);
        var skin = job?.GetSkin(role.skinIndex.Value);
        portrait.Sprite = job is null ? null : Icons.Get(skin?.illustration ?? job.defaultIllustration);
        txName.Text = role.name;
        txJob.Text = job?.GetName() ?? "";
        var needed = LevelTable.GetLevelUpExp(role.level.Value);
        slExp.Value = (float)role.exp.Value / needed;
        txExp.Text = $"Lv.{role.level.Value}[{role.unlockLevel.Value}]({role.exp.Value}/{needed} {slExp.Value:P2})";
        txSoulExp.Text = $"{role.soulExp.Value:N0}";
    }

    protected override Node Build()
    {
        portrait = ItemSlot(96);
        portrait.Color = Theme.Gold;
        return Row(portrait, Column(
            Row(txName = Text("", 34).Plain().Bold(), txJob = Muted("", 24).GrowX()),
            slExp = Bar(Theme.Gold, 16),
            Row(txExp = Text("", 22).OneLine().GrowX(), Icon(TextIcons.Soul, 24, Theme.Violet), txSoulExp = Text("", 22, Theme.Violet)).Spacing(6)).Spacing(6).GrowX())
            .Padding(new Insets(12, 8)).On(Theme.Panel).Height(120);
    }
}
