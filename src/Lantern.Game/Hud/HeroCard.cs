/*
 * Keeps the hero's portrait, name, job, bars and experience text in step with the current role.
 * Wake subscribes Show to role changes and ShowHealth to player state changes, and Translate
 * reruns Show so that the job name is read again. All of them write into controls that are null
 * until Build has assigned them. The levels shown last are remembered between calls, which lets
 * Show tell a level gained from a mere refresh.
 */
using Lantern.Engine.Animation;
using Lantern.Game.Combat;
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Role;

namespace Lantern.Game.Hud;

/// <summary>Shows the player's hero: name, job, health, and the progress to the next level.</summary>
public sealed class HeroCard : Component, ITranslated
{
    ItemSlot portrait = null!;
    Label txName = null!;
    Label txJob = null!;
    Label txExp = null!;
    Label txSoulExp = null!;
    Rect shine = null!;
    (long Role, int Level, int SoulLevel) shownHero;
    Slider slHp = null!;
    Slider slExp = null!;

    public void Translate() => Show(RoleManager.GetInstance().GetCurrentLocalRoleState());

    protected override void Wake()
    {
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(Show);
        PlayerRoleUtil.GetInstance().AddPlayerStateChangedListener(ShowHealth);
    }

    protected override void OnDestroy() => RoleManager.GetInstance().RemoveCurrentRoleStateChangedListener(Show);

    void Show(LocalRoleState? role)
    {
        if (role is null)
            return;
        var job = ScriptObjectManager.GetInstance().GetJobTemplate(role.job.Value);
        var skin = job?.FindSkin(role.skinIndex.Value);
        // A skin's illustration wins over the job's default. Without a job template the slot is
        // emptied.
        portrait.Sprite = job is null ? null : Icons.Get(skin?.illustration ?? job.defaultIllustration);
        txName.Text = role.name;
        txJob.Text = job?.GetName() ?? "";
        // Only a rise for the hero already shown counts, so switching from a level 10 hero to a
        // level 40 one is silent. If both levels rise at once, only the level effect plays.
        if (shownHero.Role == role.id.Value && shownHero.Level < role.level.Value)
            Celebrate();
        else if (shownHero.Role == role.id.Value && shownHero.SoulLevel < role.unlockLevel.Value)
            AudioManager.GetInstance().PlayOnce(SoundNumber.Use);
        // Stored after the comparison above; a repeated call with the same levels then finds no
        // rise.
        shownHero = (role.id.Value, role.level.Value, role.unlockLevel.Value);
        var neededExp = LevelTable.GetLevelUpExp(role.level.Value);
        // The table marks the last level with long.MaxValue. The bar is then full, and the text
        // leaves out the needed amount and the percentage.
        var isMaxLevel = neededExp == long.MaxValue;
        // The cast keeps the fraction: 250 of 1000 gives 0.25.
        var levelProgress = isMaxLevel ? 1 : (float)role.exp.Value / neededExp;
        slExp.Glide(levelProgress);
        txExp.Text = $"Lv.{role.level.Value}[{role.unlockLevel.Value}]({role.exp.Value}{(isMaxLevel ? "" : $"/{neededExp} {levelProgress:P2}")})";
        txSoulExp.Text = $"{role.soulExp.Value:N0}";
    }

    /// <summary>Plays the effect for a new level.</summary>
    void Celebrate()
    {
        AudioManager.GetInstance().PlayOnce(SoundLibrary.Find("level-up"));
        shine.Tween(1.2f, progress => shine.Node.Pose = Pose.Rest with { Tint = Color.White.WithAlpha(1 - progress) }, Ease.In);
    }

    /// <summary>
    /// Reads the combat state from PlayerRoleUtil, not from the argument. Without one, the bar
    /// keeps its last value.
    /// </summary>
    void ShowHealth(CombatModule? hero)
    {
        if (PlayerRoleUtil.GetInstance().GetCombat() is { } combat)
            slHp.Value = (float)combat.GetTempCombatState().hp / combat.GetCombatState(StateType.MaxHp);
    }

    protected override Node Build()
    {
        portrait = ItemSlot(96);
        portrait.Color = Theme.Gold;
        shine = Layer().Background(new PanelStyle
        {
            Border = Theme.Gold, BorderWidth = 4, Radius = Theme.Radius, Glow = Theme.Gold.WithAlpha(0.7f), GlowSize = 34
        }).Stretch();
        // Invisible until Celebrate tints it white and fades it out again.
        shine.Node.Pose = Pose.Rest with { Tint = Color.Clear };
        return Row(shine, portrait, Column(
            Row(txName = Text("", 34).Verbatim().Bold(), txJob = Muted("", Theme.SmallText).OneLine(10).GrowX(), Icon(TextIcons.Soul, 26, Theme.Soul),
                txSoulExp = Text("", Theme.SmallText, Theme.Soul)).Spacing(Theme.SmallGap),
            slHp = Bar(Theme.Jade, 14),
            slExp = Bar(Theme.Gold, 10),
            txExp = Text("", Theme.SmallText).OneLine(14)).Spacing(6).GrowX())
            .Padding(new Insets(12, 10)).Background(Theme.Panel).Height(138);
    }
}
