using System.Collections.Frozen;

namespace Lantern.Game.Combat;

/// <summary>
/// The times of an animation, in fixed steps from its start. They decide when hits land, even without a screen, and figures on the
/// screen use them too.
/// </summary>
/// <param name="Sound">When its sound is played.</param>
/// <param name="Hit">When the hit lands, the arrow flies or the spell takes effect.</param>
/// <param name="End">When the fighter is free again, or a dead one disappears.</param>
public readonly record struct AnimationTimes(int Sound, int Hit, int End)
{
    const float MinAttackSpeed = 0.5f, MaxAttackSpeed = 4;

    /// <summary>Factors for the duration of animations, by the icon of the look; 1 for other icons. Bosses have their own factor.</summary>
    static readonly FrozenDictionary<string, float> durationFactors = new Dictionary<string, float>
    {
        ["ninja-heroic-stance"] = 0.8f, ["djinn"] = 0.85f, ["ranger"] = 0.9f, ["imp"] = 0.8f, ["snake"] = 0.8f, ["werewolf"] = 0.8f,
        ["wolf-head"] = 0.8f, ["vulture"] = 0.85f, ["scorpion"] = 0.85f, ["eagle-emblem"] = 0.85f,
        ["barbarian"] = 1.1f, ["deku-tree"] = 1.2f, ["boar"] = 1.1f, ["golem-head"] = 1.35f, ["lion"] = 1.35f, ["evil-tree"] = 1.3f,
        ["ice-golem"] = 1.3f,
    }.ToFrozenDictionary();

    /// <summary>Minimum size of a boss's look, where 1 is the usual size. Bosses attack slowly and take longer to fall.</summary>
    internal const float BossSize = 1.5f;

    const float BossDurationFactor = 1.4f;

    /// <summary>Additional steps before a boss's skill takes effect, as a visible warning.</summary>
    const int BossWarningSteps = 25;

    /// <param name="attackSpeed">In attacks per second. Only affects the normal attack.</param>
    public static AnimationTimes Of(CombatModuleTemplate look, FigureAction action, float attackSpeed = 1) => action switch
    {
        FigureAction.Attack => new AnimationTimes(7, 10, 22).Stretched(DurationFactorOf(look) / Math.Clamp(attackSpeed, MinAttackSpeed, MaxAttackSpeed)),
        FigureAction.Strike => new AnimationTimes(8, 12, 26).Stretched(DurationFactorOf(look)).Delayed(WarningStepsOf(look)),
        FigureAction.Shoot => new AnimationTimes(12, 14, 26).Stretched(DurationFactorOf(look)).Delayed(WarningStepsOf(look)),
        FigureAction.Cast => new AnimationTimes(10, 16, 30).Stretched(DurationFactorOf(look)).Delayed(WarningStepsOf(look)),
        FigureAction.Die => new AnimationTimes(0, 0, 50).Stretched(DurationFactorOf(look)),
        _ => default,
    };

    /// <summary>Returns the animation for the index in a skill's data. At 0 there is none, and the skill takes effect at once.</summary>
    public static FigureAction ActionOf(int skillAnimationIndex) => skillAnimationIndex switch
    {
        <= 0 => FigureAction.None,
        1 => FigureAction.Strike,
        2 => FigureAction.Shoot,
        _ => FigureAction.Cast,
    };

    static float DurationFactorOf(CombatModuleTemplate look) =>
        look.size >= BossSize ? BossDurationFactor : durationFactors.GetValueOrDefault(look.icon, 1);

    static int WarningStepsOf(CombatModuleTemplate look) => look.size >= BossSize ? BossWarningSteps : 0;

    AnimationTimes Delayed(int steps) => new(Sound + steps, Hit + steps, End + steps);

    AnimationTimes Stretched(float factor) => new((int)(Sound * factor), Math.Max(1, (int)(Hit * factor)), Math.Max(2, (int)(End * factor)));
}
