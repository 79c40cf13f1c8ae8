/*
 * Shows a row for each hero with nested rows for the skills, all calculated from the table that
 * DamageManager passes to its listeners. The dialog listens only while it is open. ShowTarget
 * chooses the hero and fills the list first, then each change of the table replaces the rows. A
 * DamageShare travels down to the skill rows, because they need the hero's total and seconds for
 * their own numbers.
 */
using Lantern.Game.Combat;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>Shows the damage of the heroes in a fight by skill.</summary>
public sealed class DamageDetailDialog : BaseDialog<DamageDetailDialog>
{
    RowList<DamageShare, UiRoleDamage> roles = null!;
    /// <summary>
    /// With 0, the rows of all heroes are shown.
    /// </summary>
    long targetRoleId;

    /// <summary>Shows the damage of a hero, or of all heroes if the id is 0. Shows <paramref name="latestShare"/> until there are newer numbers.</summary>
    public void ShowTarget(long targetRoleId, DamageShare? latestShare = null)
    {
        this.targetRoleId = targetRoleId;
        // Done before opening, so that rows of an earlier target don't stay until new damage
        // arrives.
        roles.Show(latestShare is null ? [] : [latestShare]);
        Show();
    }

    protected override void OnShow() => DamageManager.GetInstance().AddDamageListener(OnDamageChanged);

    protected override void OnHide()
    {
        // Without this, opening the dialog by other means than ShowTarget would still be limited
        // to the last hero.
        targetRoleId = 0;
        DamageManager.GetInstance().RemoveDamageListener(OnDamageChanged);
    }

    void OnDamageChanged(IReadOnlyDictionary<long, CountDamageDetail> table)
    {
        var shown = DamageShare.Of(table).Where(share => targetRoleId < 1 || share.RoleId == targetRoleId).ToList();
        // An empty result leaves the last numbers in place, for example after the table was
        // emptied. The dialog closes by itself only if it shows a single hero who has left both
        // the team and the temporary team.
        if (shown.Count > 0)
            roles.Show(shown);
        else if (targetRoleId > 0 && !IsInParty(targetRoleId))
            Hide();
    }

    static bool IsInParty(long roleId) =>
        TeamManager.GetInstance().Find(roleId) is not null || TemporaryTeamManager.GetInstance().members.Any(member => member.RoleId == roleId);

    protected override Node Build() => Window("伤害统计", Scroll(roles = Rows<DamageShare, UiRoleDamage>(Column().Spacing(Theme.LargeGap))).NeverShrinks());
}

sealed class UiRoleDamage : ListRow<DamageShare>
{
    ItemSlot heroIcon = null!;
    Label txRoleName = null!;
    Label txRoleDamage = null!;
    Slider fillDamagePercent = null!;
    RowList<SkillDamage, UiSkillDamage> contentList = null!;

    protected override void Show(DamageShare share)
    {
        var hero = share.Hero.GetCombat();
        heroIcon.Sprite = hero.GetJobTemplate() is { } job ? Icons.OfHero(job.index.Value, hero.GetCombatState().stateSkinIndex) : null;
        // Uses the exact fraction, while the text beside the name is rounded down: 2 of 3 damage
        // fills the bar to 0.667 but reads 66%. The lower limit of 1 avoids a division by zero
        // before any damage.
        fillDamagePercent.Value = (float)share.Detail.totalDamage / Math.Max(1, share.Total);
        txRoleName.Text = share.NameWithPercent;
        txRoleDamage.Text = $"{Word("秒伤")}{Colon}{share.Detail.dps:N0} {share.Seconds}s";
        // The strongest skill comes first. The keys of this table become the skill indexes, so the
        // skill rows can read their damage from it without a check.
        contentList.Show(share.Detail.damages.OrderByDescending(static skill => skill.Value).Select(skill => new SkillDamage(share, skill.Key)));
    }

    protected override Node Build()
    {
        (heroIcon = ItemSlot(96)).Color = Theme.Gold;
        return Column(
            Row(heroIcon, Column(
                Row(txRoleName = Text("", 32).Verbatim().Bold().OneLine().GrowX(), txRoleDamage = Text("", Theme.BodyText, Theme.Gold).Bold()),
                fillDamagePercent = Bar(Theme.Gold, 16)).Spacing(Theme.Gap).GrowX()),
            contentList = Rows<SkillDamage, UiSkillDamage>(Column().Spacing(Theme.SmallGap)));
    }
}

/// <summary>Damage of a hero with one skill. The skill index 0 means the normal attack.</summary>
sealed record SkillDamage(DamageShare HeroShare, int SkillIndex);

sealed class UiSkillDamage : ListRow<SkillDamage>
{
    ItemSlot skillIcon = null!;
    Label txSkillName = null!;
    Label txSkillDamage = null!;
    Label txSkillDamagePercent = null!;
    Slider fillDamagePercent = null!;

    protected override void Show(SkillDamage skillDamage)
    {
        var (heroShare, index) = skillDamage;
        // Null leads to the name and icon of the normal attack below.
        var skill = index > 0 ? ScriptObjectManager.GetInstance().GetSkillTemplate(index) : null;
        var damage = heroShare.Detail.damages[index];
        // Relative to this hero's own damage, not to that of the whole party, so a hero's skills
        // add up to about 100, less what rounding down takes away.
        var percent = DamageShare.Of(damage, heroShare.Detail.totalDamage);
        skillIcon.Color = skill is null ? Theme.MutedPaper : heroShare.Color;
        skillIcon.Sprite = Icons.Get(skill?.sprite ?? "crossed-swords");
        txSkillName.Text = skill is null ? Word("普通攻击") : ShortName(skill.GetName());
        // Damage per second, then in brackets how often per second the skill did damage. 1000
        // damage in 12 times over 8 seconds gives "125(1.50)". The cast keeps the decimals of the
        // second number, and a skill without a count gives 0. Seconds is at least 1, so neither
        // division fails.
        txSkillDamage.Text = $"{damage / heroShare.Seconds:N0}({(float)heroShare.Detail.damageTimes.GetValueOrDefault(index) / heroShare.Seconds:N2})";
        txSkillDamagePercent.Text = $"{percent}%";
        fillDamagePercent.Value = percent / 100f;
    }

    /// <summary>Removes markers such as AOE and DOT from the end of a skill's name. They are only meant for balancing the skills.</summary>
    static string ShortName(string name) =>
        name.TrimEnd('T', 'S', 'D').TrimEnd('T', 'S', 'E').TrimEnd('A', 'O', 'E').TrimEnd() is { Length: > 0 } shorter ? shorter : name;

    protected override Node Build() => Row(
        skillIcon = ItemSlot(72),
        Column(
            Row(txSkillName = Text().OneLine().GrowX(), txSkillDamage = Muted("", Theme.SmallText), txSkillDamagePercent = Text().Bold().Right().Width(84)),
            fillDamagePercent = Bar(Theme.Azure, 10)).Spacing(Theme.SmallGap).GrowX()).Padding(new Insets(Theme.Gap, 10)).Background(Theme.Card);
}
