using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>What the hero can become.</summary>
public sealed partial class Goals
{
    const int LeastForGuild = 8;

    /// <summary>So near something new has to be to be waited for.</summary>
    const int NewInSight = 3;

    static IEnumerable<SkillGrowth> Skills => RoleSkillManager.GetInstance().isKnown.Value
        ? RoleSkillManager.GetInstance().GetSkillsOfJob().Where(static skill => skill.Disable.Value != 1).Select(static skill => new SkillGrowth(skill))
        : [];

    static Goal? Points(LocalRoleState role) => role.PointsLeft() is var (general, special) && general + special > 0
        ? new("aura", Word("属性点"), $"+{general + special}", Open<RoleStatePanel>)
        : null;

    static Goal? NewSkill(LocalRoleState role) => FirstNotLeft(NewSkill, Skills.Where(static skill => skill.IsWaiting).Select(Grow));

    /// <summary>The cheapest next step of a known skill, if it leaves enough for what is worth more.</summary>
    static Goal? Skill(LocalRoleState role) =>
        Skills.Where(skill => skill.Next.IsPossible && skill.Costs.All(price => price.Cost <= Spare(role, price.Money)))
            .MinBy(static skill => skill.Costs.Sum(static price => price.Cost)) is { } skill
            ? Grow(skill)
            : null;

    /// <summary>Dungeons and shops ask for soul stones, and the soul itself, which opens places, fights and new skills, for souls.</summary>
    static long Spare(LocalRoleState role, ObtainType money) =>
        money == ObtainType.SpriteStone ? Bag.GetSpriteStoneNum() / 2 : role.soulExp.Value - SoulsForMore(role);

    /// <summary>Up to the next new skill that he can reach, or by one level while that opens anything.</summary>
    static long SoulsForMore(LocalRoleState role)
    {
        var soul = role.unlockLevel.Value;
        var within = InReach(role).ToList();
        var next = within.Where(static thing => thing is { Thing: SkillTemplate, Step: 1 }).Select(static thing => thing.Soul)
            .DefaultIfEmpty(within.Count > 0 ? soul + 1 : soul).Min();
        return Enumerable.Range(soul, Math.Max(0, next - soul)).Sum(LevelTable.GetSoulLevelCost);
    }

    static int MostSoul(LocalRoleState role) => Math.Min(role.level.Value + LevelTable.SoulLead, LevelTable.HighestSoulLevel);

    static Goal Grow(SkillGrowth skill) =>
        new(skill.Template.sprite, skill.Template.GetName(), skill.Next.Text, () => View<SkillDetailDialog>().Show(skill.Skill));

    /// <summary>As long as souls alone pay for it, and it leads to something within reach.</summary>
    static Goal? Soul(LocalRoleState role) => role.soulExp.Value >= LevelTable.GetSoulLevelCost(role.unlockLevel.Value)
        && InReach(role).MinBy(static thing => (thing.Soul, thing.Step)) is { } next
        ? next.Say(next.SoulOf(role)) with { Open = Open<RoleStatePanel> }
        : null;

    /// <summary>What a stronger soul opens before the hero himself has to grow.</summary>
    static IEnumerable<Gated> InReach(LocalRoleState role) =>
        OpenedBySoul(role).Where(thing => thing.Soul > role.unlockLevel.Value && thing.Soul <= MostSoul(role));

    /// <summary>A soul weaker than its hero keeps him from skills and better monsters.</summary>
    static Goal? SoulBehind(LocalRoleState role) => role.unlockLevel.Value < role.level.Value ? Soul(role) : null;

    static Goal? Codex(LocalRoleState role)
    {
        var codex = MobCardManager.GetInstance().progress;
        var level = codex.Value.CurrentLevel;
        var price = new Price(ObtainType.SoulExp, MobCardLevels.GetCost(level));
        return codex.IsKnown && price.IsCovered && MobCardLevels.Limit(codex.Value) is null
            ? new("card-joker", $"{Word("图鉴等级")} {level + 1}", $"{price}", Open<MobCardDialog>)
            : null;
    }

    /// <summary>What the next level brings, fights first. The next step of something known is worth less than anything new that is near.</summary>
    static Goal? Opening(LocalRoleState role) => OpenedBySoul(role).Concat(OpenedByLevel(role)).Where(thing => !thing.IsOpenTo(role) && !thing.IsEntered)
        .MinBy(thing => (thing.LevelsAway(role) + (thing.Step > 1 ? NewInSight : 0), !thing.IsFight, thing.Step)) is { } next
        ? next.Say(next.LackOf(role), false)
        : null;

    static Goal? Level(LocalRoleState role) => LevelTable.GetLevelUpExp(role.level.Value) is var needed and < long.MaxValue
        ? new("upgrade", $"{Word("等级")} {role.level.Value + 1}", $"{(float)role.exp.Value / needed:P0}", View<WorldMapPanel>().ShowHunt, false)
        : null;

    /// <summary>Its people write, give and strike together.</summary>
    static Goal? Guild(LocalRoleState role) => role.level.Value >= LeastForGuild && GuildManager.GetInstance().guild is { IsKnown: true, Value: null }
        ? new("vertical-banner", Word("加入公会"), "", Open<GuildRecruitListDialog>)
        : null;

    static Goal Fame(LocalRoleState role) => new("podium-winner", Word("排行"), "", Open<RankingsDialog>, false);

    /// <summary>The hero grows into what he carries already or can buy, into places, and into what his people teach by themselves.</summary>
    static IEnumerable<Gated> OpenedByLevel(LocalRoleState role) =>
        PiecesForLater.Select(static piece => new Gated(piece, static () => View<InventoryPanel>().Show(ItemType.Equipment), piece.level.Value))
            .Concat(OpenedInShops(role))
            .Concat((World.GetJobTemplate(role.job.Value)?.shareSkills ?? []).SelectMany(static skill => skill.learnLevels.Select((level, reached) =>
                new Gated(skill, () => View<SkillIntroDialog>().Show(skill, reached), level.Value) { Step = reached + 1 })))
            .Concat(HuntingGrounds(role).Select(static place => Of(place, HuntGuide.LevelFor(place))));

    static IEnumerable<Gated> OpenedBySoul(LocalRoleState role) =>
        Skills.Where(static skill => !skill.IsAtTop)
            .Select(static skill => new Gated(skill.Template, () => View<SkillDetailDialog>().Show(skill.Skill),
                Soul: skill.Template.GetNeededSoul(skill.Raised)) { Step = skill.Raised + 1 })
            .Concat(HuntingGrounds(role).Where(place => HuntGuide.LevelFor(place) <= role.level.Value)
                .Select(static place => Of(place, 0, place.unlockLevel.Value)))
            .Concat(Fights);

    static Gated Of(MapNodeTemplate place, int level, int soul = 0) => new(place, () => View<WorldMapPanel>().Show(place), level, soul);

    /// <summary>Something that asks for a level of the hero, or of his soul.</summary>
    /// <param name="Open">Tells about it.</param>
    sealed record Gated(IndexTemplate Thing, Action Open, int Level = 0, int Soul = 0)
    {
        /// <summary>Of something that opens step by step.</summary>
        public int Step { get; init; } = 1;

        public bool IsFight { get; init; }

        /// <summary>What the hero has to reach before his soul can.</summary>
        int HeroLevel => Math.Max(Level, Soul - LevelTable.SoulLead);

        /// <summary>Who is braver than he is advised to be waits for it no more.</summary>
        public bool IsEntered => Thing == Here || Thing == GameUtil.GetInstance().fightPlace.Value;

        public bool IsOpenTo(LocalRoleState role) => Level <= role.level.Value && Soul <= role.unlockLevel.Value;

        /// <summary>A soul grows by two while its hero grows by one.</summary>
        public int LevelsAway(LocalRoleState role) => Math.Max(HeroLevel - role.level.Value, (Soul - role.unlockLevel.Value + 1) / 2);

        public string SoulOf(LocalRoleState role) => $"{Word("魂力")} {role.unlockLevel}/{Soul}";

        /// <summary>What takes longer.</summary>
        public string LackOf(LocalRoleState role) => HeroLevel > role.level.Value && HeroLevel - role.level.Value == LevelsAway(role)
            ? $"{Word("等级")} {role.level}/{HeroLevel}"
            : SoulOf(role);

        public Goal Say(string note, bool isPossible = true) =>
            new(Thing.sprite, Step > 1 ? $"{Thing.GetName()} Lv.{Step}" : Thing.GetName(), note, Open, isPossible) { ComesAgain = IsFight };
    }
}
