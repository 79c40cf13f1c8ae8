/*
 * Lists a job's looks as rows, the plain look first and then its skins. Show fills the rows before
 * it opens the window.
 */
namespace Lantern.Game.Role;

/// <summary>The skins of a job, to wear or to buy.</summary>
public sealed class ChangeSkinDialog : BaseDialog<ChangeSkinDialog>
{
    RowList<SkinOffer, ChangeSkinItem> offers = null!;

    public void Show(LocalRoleState localRoleState, JobTemplate jobTemplate)
    {
        var plain = new JobSkinInfo { icon = jobTemplate.sprite, skinName = "默认皮肤", combatModuleTemplate = jobTemplate.combatModuleTemplate };
        // A hidden skin gets a row only once SkinManager reports it as unlocked for this job.
        offers.Show(jobTemplate.skins.Prepend(plain)
            .Where(skin => !skin.hide || SkinManager.GetInstance().IsUnlock(jobTemplate.index.Value, skin.index.Value))
            .Select(skin => new SkinOffer(localRoleState, jobTemplate, skin)));
        Show();
    }

    protected override Node Build() => Window("皮肤", Scroll(offers = Rows<SkinOffer, ChangeSkinItem>(Column().Spacing(Theme.SmallGap)))).Sized(820);
}
