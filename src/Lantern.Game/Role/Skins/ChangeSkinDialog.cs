using Lantern.Game.World;

namespace Lantern.Game.Role;

/// <summary>Lists the skins of a job, to wear or to buy.</summary>
public sealed class ChangeSkinDialog : BaseDialog<ChangeSkinDialog>
{
    RowList<ListedSkin, ChangeSkinItem> offers = null!;

    /// <summary>Opens the dialog for the hero in the game. Not possible during a battle other than the idle one.</summary>
    public void ShowOwn()
    {
        if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else if (RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role
            && ScriptObjectManager.GetInstance().GetJobTemplate(role.job.Value) is { } job)
            Show(role, job);
    }

    public void Show(LocalRoleState localRoleState, JobTemplate jobTemplate)
    {
        var defaultSkin = new JobSkinInfo { icon = jobTemplate.sprite, skinName = "默认皮肤", combatModuleTemplate = jobTemplate.combatModuleTemplate };
        Show(() => offers.Show(jobTemplate.skins.Prepend(defaultSkin)
            .Where(skin => !skin.hide || SkinManager.GetInstance().IsUnlock(jobTemplate.index.Value, skin.index.Value))
            .Select(skin => new ListedSkin(localRoleState, jobTemplate, skin))));
    }

    protected override Node Build() => Window("皮肤", Scroll(offers = Rows<ListedSkin, ChangeSkinItem>(Column().Spacing(Theme.SmallGap)))).WithWidth(820);
}
