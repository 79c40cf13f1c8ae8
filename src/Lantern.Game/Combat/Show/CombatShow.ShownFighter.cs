using System.Numerics;

namespace Lantern.Game.Combat.Show;

public sealed partial class CombatShow
{
    /// <summary>A fighter on the stage, with the figure that shows it.</summary>
    sealed class ShownFighter
    {
        /// <summary>Distance in world units beyond which a figure appears at the position of its fighter at once instead of gliding there.</summary>
        const float JumpDistance = 6;

        /// <summary>With more figures than this on the stage, only heroes and bosses have names and speech.</summary>
        const int MaxNamed = 8;

        /// <summary>
        /// How much larger the effect of a buff is drawn per level, as a share; minimum strength of a flinch, from 0 to 1; seconds for which all figures
        /// stop when a boss dies.
        /// </summary>
        const float LevelGrowth = 0.08f, MinFlinch = 0.3f, BossDeathPause = 0.45f;

        /// <summary>
        /// Speeds in world units per second: a figure starts to walk above the first and stops below the second. From the third on, it isn't walking
        /// but leaping or being pushed.
        /// </summary>
        const float WalkFrom = 0.6f, StandBelow = 0.45f, LeapFrom = 6;

        /// <summary>Radius of effects around a figure's feet, in world units, for a figure as wide as a man.</summary>
        const float FootRadius = 0.9f;

        static readonly EffectTemplate ash = new() { shape = EffectShape.Ash, frameCount = 60, maxEffectCount = 40 };

        static readonly EffectTemplate risingLights = new() { shape = EffectShape.Souls, color = Theme.Gold },
            quake = new() { shape = EffectShape.Crack, color = Theme.Amber, frameCount = 90 };

        static readonly string[] marks = ["1", "2", "3", "4"];

        CombatModule module = null!;
        int seed;
        int shownActionCount;
        int shownHurtCount;
        bool shownFlipX;
        Vector2 previousPosition;
        float speed;
        bool isWalking;

        public Figure Figure { get; private set; } = null!;

        public CombatTag[] OpponentSides => module.GetCombat().GetTargetTags();

        /// <summary>Returns the next position of a figure on its way to the position in the fight. This smooths the movement between fixed steps.</summary>
        public static Vector2 Approach(Vector2 from, Vector2 to, float delta) =>
            Vector2.DistanceSquared(from, to) > JumpDistance * JumpDistance ? to : Vector2.Lerp(from, to, 1 - MathF.Exp(-delta * 24));

        public void Begin(CombatModule newModule, Figure figure, int newSeed)
        {
            (module, Figure, seed) = (newModule, figure, newSeed);
            var animation = module.GetAnimationModule();
            (shownActionCount, shownHurtCount) = (animation.ActionCount, animation.HurtCount);
            figure.RealPosition = previousPosition = module.GetMovementModule().GetPosition();
            (speed, isWalking) = (0, false);
            figure.ShouldFaceLeft = shownFlipX = animation.FlipX;
            figure.IsInFront = module.GetCombat().GetTag() is CombatTag.PlayerHero;
            figure.IsBoss = module.Template.size >= AnimationTimes.BossSize && module.GetCombat().GetTag() is CombatTag.Mob;
            figure.SideColor = SideColorOf(module.GetCombat().GetTag());
        }

        /// <summary>
        /// Returns the colour of a side. Where heroes fight each other, the player's own side is blue, because people who see red and green alike
        /// couldn't tell the heroes of both sides apart.
        /// </summary>
        static Color SideColorOf(CombatTag tag) =>
            tag is not (CombatTag.PlayerHero or CombatTag.PlayerBattlePet) ? Theme.Cinnabar
            : CombatLogic.GetInstance().GetCurrentBattleType() == BattleType.PVP ? Theme.Azure
            : Theme.Jade;

        /// <summary>Returns the squared distance of a position to the fighter's feet or to the point where it is hit, whichever is nearer.</summary>
        public float DistanceSq(Vector2 position)
        {
            var feet = module.GetMovementModule().GetPosition();
            return Math.Min(Vector2.DistanceSquared(feet, position), Vector2.DistanceSquared(feet + module.beHitEffectPosition, position));
        }

        public Vector2 PositionOf(EffectAnchor anchor) => Figure.BodyPosition + new Vector2(
            Figure.RelativeWidth / 2 * anchor switch
            {
                EffectAnchor.TopLeft or EffectAnchor.Left or EffectAnchor.BottomLeft => -1,
                EffectAnchor.TopRight or EffectAnchor.Right or EffectAnchor.BottomRight => 1,
                _ => 0,
            },
            Figure.Height * anchor switch
            {
                EffectAnchor.TopCenter or EffectAnchor.TopLeft or EffectAnchor.TopRight => 1,
                EffectAnchor.BottomCenter or EffectAnchor.BottomLeft or EffectAnchor.BottomRight => 0,
                _ => 0.5f,
            });

        public void Update(ShadowStage stage, float delta)
        {
            Figure.RealPosition = Approach(Figure.RealPosition, module.GetMovementModule().GetPosition(), delta);
            Figure.PushFactor = module.GetAiModule().IsMovedByPlayer ? 0 : Math.Min(1, Figure.PushFactor + delta);
            var combat = module.GetCombat();
            var maxHp = (float)Math.Max(1, combat.GetCombatState(StateType.MaxHp));
            Figure.Health = Math.Clamp(combat.GetTempCombatState().hp / maxHp, 0, 1);
            // A boss with locked health has its own panel. The health of heroes is locked after a duel, and their bars show how close the duel was.
            Figure.HidesHealth = combat.IsHpLocked && combat.GetTag() is CombatTag.Mob;
            Figure.Shield = combat.GetCurrentShield() / maxHp;
            UpdateWalking(delta);
            UpdateAction(stage);
            Figure.ComboPoints = combat.GetTempCombatState().cp;
            Figure.SetMark(marks.ElementAtOrDefault(module.TeamIndex) ?? "");
            var isNamed = IsNamed(stage);
            Figure.SetName(isNamed ? module.GetCombatName() : "");
            Figure.Say(isNamed && module.SpeaksUntil > CombatManager.GetInstance().Now ? module.Speech : "");
            if (combat.GetCombatActionState() < CombatActionState.Dead)
                ShowBuffs(stage, combat);
        }

        /// <summary>
        /// Sets the walking speed to the speed at which the figure moves on the screen. That can differ from the speed of its fighter, because
        /// figures push each other aside.
        /// </summary>
        void UpdateWalking(float delta)
        {
            var step = Figure.Position - previousPosition;
            if (delta > 0)
                speed = float.Lerp(speed, step.Length() / delta, 1 - MathF.Exp(-delta * 12));
            previousPosition = Figure.Position;
            isWalking = speed < LeapFrom && speed > (isWalking ? StandBelow : WalkFrom);
            var isBackwards = -step.X * Figure.Facing > MathF.Abs(step.Y);
            Figure.Walk(!isWalking ? 0 : isBackwards ? -speed : speed);
        }

        void UpdateAction(ShadowStage stage)
        {
            var animation = module.GetAnimationModule();
            Figure.ShouldFaceLeft = FacesLeft(animation);
            if (shownHurtCount != animation.HurtCount)
                Figure.Flinch(Math.Clamp((Figure.TrailingHealth - Figure.Health) * 4, MinFlinch, 1));
            if (shownActionCount != animation.ActionCount)
            {
                var step = CombatManager.GetInstance().Delta;
                Figure.Act(animation.Action, animation.Times, step);
                Figure.Lunge = LungeOf(animation.Action);
                if (animation.Action == FigureAction.Die)
                    ShowDeath(stage, animation.Times.End * step);
                else if (Figure.IsBoss && animation.Action is not (FigureAction.None or FigureAction.Attack))
                    stage.Show(warning, Figure.Position, Figure.Position, Figure.RelativeWidth * FootRadius, animation.Times.Hit * step);
            }
            (shownActionCount, shownHurtCount) = (animation.ActionCount, animation.HurtCount);
        }

        /// <summary>Returns the lunge with which a melee fighter reaches its opponent, whose figure may be further away than the opponent really is.</summary>
        Vector2 LungeOf(FigureAction action)
        {
            const float MeleeDistance = 3, Spacing = 1.05f, MaxLunge = 0.9f, MaxBossLunge = 1.6f;
            if (action is not (FigureAction.Attack or FigureAction.Strike) || module.GetCombat().GetAttackDistance() > MeleeDistance ||
                module.GetActionTarget() is not { } target || GetInstance().FindFigure(target) is not { } foe)
                return Vector2.Zero;
            var toFoe = foe.Position - Figure.Position;
            var distance = toFoe.Length();
            var gap = distance - Spacing * (Figure.RelativeWidth + foe.RelativeWidth);
            return toFoe * (Math.Clamp(gap, 0, Figure.IsBoss ? MaxBossLunge : MaxLunge) / Math.Max(distance, 0.1f));
        }

        /// <summary>
        /// Returns whether the figure faces left. It faces the point where it is sent, or else the figure of its target, which may be drawn beside its real
        /// position. If the target dies, the figure stays as it is until its fighter turns, and doesn't flip before its action ends.
        /// </summary>
        bool FacesLeft(AnimationModule animation)
        {
            var isSent = module.GetAiModule().ForceMovePosition is not null;
            var foe = !isSent && module.GetActionTarget() is { } target ? GetInstance().FindFigure(target) : null;
            if (foe is null && animation.Action != FigureAction.None && shownActionCount == animation.ActionCount)
                return Figure.ShouldFaceLeft;
            var hasTurned = isSent || animation.FlipX != shownFlipX;
            shownFlipX = animation.FlipX;
            return foe is not null ? foe.Position.X < Figure.Position.X : hasTurned ? animation.FlipX : Figure.ShouldFaceLeft;
        }

        /// <summary>Shows a death. When a boss dies, all figures pause briefly.</summary>
        void ShowDeath(ShadowStage stage, float seconds)
        {
            stage.Show(ash, Figure.BodyPosition, Figure.BodyPosition, Figure.Height / 2.4f, seconds);
            if (!Figure.IsBoss)
                return;
            stage.Show(quake, Figure.BodyPosition, Figure.BodyPosition, Figure.RelativeWidth * FootRadius);
            stage.Show(risingLights, Figure.BodyPosition, Figure.BodyPosition + new Vector2(0, Figure.Height / 2), Figure.Height / 2, seconds);
            foreach (var figure in stage.Figures)
                figure.Pause(BossDeathPause);
        }

        bool IsNamed(ShadowStage stage) =>
            module.GetCombat()
                .GetTag() is CombatTag.PlayerHero or CombatTag.EnemyHero || stage.FigureCount <= MaxNamed || module.Template.size >= AnimationTimes.BossSize;

        /// <summary>Returns by what share an effect that flares up once a second is enlarged now.</summary>
        static float Flare(float seconds) => 0.35f * MathF.Pow(1 - seconds % 1, 4);

        void ShowBuffs(ShadowStage stage, CombatMod combat)
        {
            foreach (var buff in combat.GetBuffMod().GetBuffs())
            {
                if (buff.buffTemplate!.buffGfxDetail.duringEffect is not { } effect)
                    continue;
                var stacks = Math.Clamp(buff.stack, 1, Math.Max(1, effect.EffectMaxStack));
                var growth = 1 + LevelGrowth * Math.Min(buff.buffLevel, effect.EffectMaxLevel) + (effect.IsTriggerEffect ? Flare(stage.Time) : 0);
                stage.ShowLasting(effect, PositionOf(effect.effectAnchor), effect.size * growth * Figure.Height / 3, buff.buffLeftDuring * 2, seed, stacks);
            }
        }
    }
}
