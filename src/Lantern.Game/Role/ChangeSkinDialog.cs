namespace Lantern.Game.Role;

/// <summary>The skins of a job, to wear or to buy.</summary>
public sealed class ChangeSkinDialog : BaseDialog<ChangeSkinDialog>
{
    readonly Template<ChangeSkinItem> changeSkinItemTemplate = new();
    StackLayout listContent = null!;

    public void Show(LocalRoleState localRoleState, JobTemplate jobTemplate)
    {
        Show();
        UiItemCacheUtils.GetInstance().RecycleAll(changeSkinItemTemplate);
        foreach (var skin in jobTemplate.skins.Prepend(new JobSkinInfo { icon = jobTemplate.sprite, skinName = "默认皮肤", combatModuleTemplate = jobTemplate.combatModuleTemplate }))
            if (!skin.hide || SkinManager.GetInstance().IsUnlock(jobTemplate.index.Value, skin.index.Value))
                UiItemCacheUtils.GetInstance().GetView(changeSkinItemTemplate, listContent).SetData(localRoleState, jobTemplate, skin);
    }

    protected override Node Build() => Window("皮肤", Scroll(listContent = Column().Spacing(Theme.SmallGap))).Sized(820);
}
