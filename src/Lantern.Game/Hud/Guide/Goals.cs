using Lantern.Game.Challenges;
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>Something worth doing.</summary>
/// <param name="Note">What it still takes, or what is good about it.</param>
/// <param name="IsPossible">The player can do it now.</param>
public sealed record Goal(string Icon, string Name, string Note, bool IsPossible, Action Open);

/// <summary>
/// When the guide has taught the first steps, there is always a next thing to do: the first line of the table that finds one. Each
/// looks at the game's data and at what is known of the hero. Whoever has looked at one and left it is shown another, until something
/// about it changes.
/// </summary>
public sealed class Goals : Singleton<Goals>, IStartsWithGame
{
    const float Pause = 0.3f;

    /// <summary>With others heroes get through what is so much above them.</summary>
    const int DungeonLead = 1, SwarmLead = 5;

    static readonly Func<LocalRoleState, Goal?>[] table =
    [
        // What can be done now, the quickest first.
        Pack, Piece, Points, NewSkill, Dungeon, Swarm, Shop, Forging, Hunt, Skill, Soul, Artifact,
        // What has to be waited for.
        Power, Opening, Level, Fame,
    ];

    /// <summary>Nothing while the guide itself leads the player.</summary>
    public readonly Watched<Goal?> next = RoleInGame.Value<Goal?>(null);

    readonly HashSet<(string, string, MapNodeTemplate?)> left = [];

    /// <summary>Where the hero has come to buy what he was led to.</summary>
    static MapNodeTemplate? Village => Here is { IsPeaceful: true } ? Here : null;

    static MapNodeTemplate? Here => GameUtil.GetInstance().currentMap.Value;
    static ScriptObjectManager World => ScriptObjectManager.GetInstance();

    public void Look() => next.Value = NewbieGuideManager.GetInstance().current.Value is null && RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role
        ? table.Select(find => find(role)).FirstOrDefault(goal => goal is not null && !(goal.IsPossible && left.Contains((goal.Name, goal.Note, Village))))
        : null;

    public void Follow()
    {
        if (next.Value is not { } goal)
            return;
        left.Add((goal.Name, goal.Note, Village));
        LookSoon();
        goal.Open();
    }

    protected override void Init()
    {
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(_ => LookSoon());
        RoleSkillManager.GetInstance().AddLocalRoleSkillChangedListener(_ => LookSoon());
        RoleInventoryManager.GetInstance().roleInventoryData.AddListener(_ => LookSoon());
        RoleInventoryManager.GetInstance().GetRoleInventoryItemData().AddListener(_ => LookSoon());
        RoleEquipmentManager.GetInstance().GetRoleEquipmentData().AddListener(_ => LookSoon());
        BagNews.GetInstance().hasPack.AddListener(_ => LookSoon());
        BagNews.GetInstance().hasUpgrade.AddListener(_ => LookSoon());
        DungeonGate.GetInstance().dungeons.AddListener(_ => LookSoon());
        ArtifactManager.GetInstance().reports.AddListener(_ => LookSoon());
        GameUtil.GetInstance().currentMap.AddListener(_ => LookSoon());
        NewbieGuideManager.GetInstance().current.AddListener(_ => LookSoon());
        ActiveMobsRaidManager.GetInstance().lobby.AddListener(_ => LookSoon());
        GameUtil.GetInstance().fightPlace.AddListener(static fight => { if (fight is null) AskForTries(); });
        RoleInGame.GetInstance().AddListener(OnRole);
    }

    void OnRole(RoleStep step)
    {
        if (step == RoleStep.Changes)
            left.Clear();
        if (step != RoleStep.Enters)
            return;
        AskForTries();
        foreach (var artifact in World.GetArtifactTemplates())
            ArtifactManager.GetInstance().Ask(artifact);
    }

    /// <summary>The server says by itself neither how often he may go today, nor how far he has come with his artifacts.</summary>
    static void AskForTries()
    {
        Request(Messages.Dungeons);
        Request(Messages.MobsRaid);
    }

    /// <summary>A fallen turn changes many things at once.</summary>
    void LookSoon() => Later(Pause, Look, this);

    static Goal? Pack(LocalRoleState role) => BagNews.FindPack() is { } pack ? InBag(pack, "打开") : null;

    static Goal? Piece(LocalRoleState role) => BagNews.FindUpgrade() is { } piece ? InBag(piece, "佩戴") : null;

    static Goal InBag(EncryptionItemData item, string act)
    {
        var thing = ItemUtil.GetInstance().Find(item)!;
        return new(thing.sprite, thing.GetName(), Word(act), true, () => ItemUtil.GetInstance().ShowItemData(item));
    }

    static Goal? Points(LocalRoleState role) => role.PointsLeft() is var (general, special) && general + special > 0
        ? new("aura", Word("属性点"), $"+{general + special}", true, Open<RoleStatePanel>)
        : null;

    static Goal? NewSkill(LocalRoleState role) => SkillsOf().FirstOrDefault(static skill => skill.Next.IsPossible && (skill.CanRaise || skill.Learned == 0)) is { } skill ? Grow(skill) : null;

    static Goal? Skill(LocalRoleState role) => SkillsOf().FirstOrDefault(static skill => skill.Next.IsPossible) is { } skill ? Grow(skill) : null;

    static Goal Grow(SkillGrowth skill) => new(skill.Template.sprite, skill.Template.GetName(), skill.Next.Text, true, () => View<SkillDetailDialog>().Show(skill.Skill));

    /// <summary>As long as souls alone pay for it, and it leads to something within reach.</summary>
    static Goal? Soul(LocalRoleState role)
    {
        var most = role.level.Value + LevelTable.SoulLead;
        return role.unlockLevel.Value < most && role.soulExp.Value >= LevelTable.GetSoulLevelCost(role.unlockLevel.Value)
            ? OpenedBySoul(role).Where(thing => thing.Level <= most).MinBy(static thing => (thing.Level, thing.Step))?.Say(role, true)
            : null;
    }

    /// <summary>Only where nothing can go wrong.</summary>
    static Goal? Forging(LocalRoleState role)
    {
        foreach (var worn in RoleEquipmentManager.GetInstance().GetRoleEquipmentData())
            if (World.GetEquipmentTemplate(worn.ItemIndex) is { } piece && worn.origin is { } item && ItemUtil.CanForge(piece, item)
                && ItemUtil.GetForgeRate(piece.equipmentType, worn.ItemExtraValue) >= 1
                && RoleInventoryManager.GetInstance().GetCarriedItemNum(ItemUtil.GetForgeMaterial(piece)!) >= ItemUtil.forgeNumber[(int)piece.equipmentType])
                return new("anvil-impact", piece.GetName(), $"{Word("强化")} +{worn.ItemExtraValue + 1}", true, () => View<ForgeConfirmDialog>().Show(worn, true));
        return null;
    }

    static Goal? Hunt(LocalRoleState role) => HuntGuide.GetInstance().FindBetter() is { } hunt
        ? new(hunt.sprite, hunt.GetName(), Word("怪物更值得打"), true, View<WorldMapPanel>().ShowHunt)
        : null;

    /// <summary>A row that takes nothing but what he carries.</summary>
    static Goal? Artifact(LocalRoleState role) => ArtifactManager.GetInstance().FindReady() is { } ready
        ? new(ready.Artifact.sprite, ready.Row.GetName(), $"{Word("狩猎值")} +{ready.Row.hunterPointPerLevel}", true, () => View<ArtifactInfoDialog>().Show(ready.Artifact))
        : null;

    /// <summary>The best for its price of all that people sell where he can go, as long as it leaves him half of his money.</summary>
    static Goal? Shop(LocalRoleState role)
    {
        var stones = RoleInventoryManager.GetInstance().GetSpriteStoneNum();
        var best = (from place in World.GetMapNodeTemplates()
                    where place.IsPeaceful && place.GetObstacle(Here, role.unlockLevel.Value, 0, role.attackPower.Value) is null
                    from seller in place.mapModuleTemplate.npcInfos
                    where seller.npcType == NpcType.ShopNpc
                    from offer in seller.shopTemplate?.shopItemDetails ?? []
                    where !offer.hide && offer.price.Value > 0 && offer.price.Value <= stones / 2 && offer.itemTemplate is EquipmentTemplate
                    let gain = PieceComparison.GainOf((EquipmentTemplate)offer.itemTemplate)
                    where gain > 0
                    select new { place, seller, offer, worth = gain / offer.price.Value }).MaxBy(static found => found.worth);
        return best is null ? null : new(best.offer.itemTemplate.sprite, best.offer.itemTemplate.GetName(), $"{Word("购买")} {new Price(ObtainType.SpriteStone, best.offer.price.Value, stones)}", true, () =>
        {
            if (best.place != Here)
            {
                View<WorldMapPanel>().Show(best.place);
                return;
            }
            View<MapShopDialog>().Show(best.seller.shopTemplate!);
            View<BuyItemDialog>().Show(best.seller.shopTemplate!.index.Value, best.offer);
        });
    }

    /// <summary>As often as the day allows, the hardest one that he has grown up to.</summary>
    static Goal? Dungeon(LocalRoleState role) => DungeonGate.GetInstance().dungeons
        .Where(known => known.LeftTimes > 0 && known.UnlockLevel <= Math.Min(role.unlockLevel.Value, role.level.Value + DungeonLead) && DungeonPrice.Of(World.GetDungeonTemplate(known.DungeonIndex)!) is null or { IsCovered: true })
        .MaxBy(static known => known.UnlockLevel) is { } open && World.GetDungeonTemplate(open.DungeonIndex) is { } dungeon
        ? new(dungeon.sprite, dungeon.GetName(), $"{Word("剩余次数")}:{open.LeftTimes}", true, () => View<DungeonDialog>().Show(dungeon))
        : null;

    /// <summary>Others fight along.</summary>
    static Goal? Swarm(LocalRoleState role) => ActiveMobsRaidManager.GetInstance().lobby.Value is { ChallengeTimes: > 0 } lobby && World.GetActiveMobsRaidTemplate(lobby.ActiveMobsRaidData.ActiveIndex) is { } swarm
        && swarm.unlockLevel.Value <= Math.Min(role.unlockLevel.Value, role.level.Value + SwarmLead) && swarm.soulStoneCost.Value <= RoleInventoryManager.GetInstance().GetSpriteStoneNum()
        ? new(swarm.sprite, swarm.GetName(), $"{Word("剩余次数")}:{lobby.ChallengeTimes}", true, Open<ActiveMobsRaidDialog>)
        : null;

    /// <summary>The next place for a hero of his level lets nobody in who can't hold his own there.</summary>
    static Goal? Power(LocalRoleState role) => Places.Where(place => HuntGuide.LevelFor(place) <= role.level.Value && place.attackPower.Value > role.attackPower.Value).MinBy(static place => place.attackPower.Value) is { } closed
        ? new(closed.sprite, closed.GetName(), $"{Word("狩猎值")} {role.attackPower}/{closed.attackPower}", false, () => View<WorldMapPanel>().Show(closed))
        : null;

    static Goal? Opening(LocalRoleState role) => OpenedBySoul(role).Concat(OpenedByLevel(role)).MinBy(thing => (thing.LevelsAway(role), thing.Step))?.Say(role, false);

    static Goal? Level(LocalRoleState role) => LevelTable.GetLevelUpExp(role.level.Value) is var needed and < long.MaxValue
        ? new("upgrade", $"{Word("等级")} {role.level.Value + 1}", $"{(float)role.exp.Value / needed:P0}", false, View<WorldMapPanel>().ShowHunt)
        : null;

    static Goal Fame(LocalRoleState role) => new("podium-winner", Word("排行"), "", false, Open<RankingsDialog>);

    static IEnumerable<MapNodeTemplate> Places => World.GetMapNodeTemplates().Where(static place => !place.IsPeaceful && place.challengeValueModify.Value >= 0);

    static IEnumerable<DungeonTemplate> Dungeons => World.GetDungeonTemplates().Where(static dungeon => dungeon.defaultTimes.Value > 0);

    static IEnumerable<SkillGrowth> SkillsOf() => RoleSkillManager.GetInstance().isKnown.Value
        ? RoleSkillManager.GetInstance().GetSkillsOfJob().Where(static skill => skill.Disable.Value != 1).Select(static skill => new SkillGrowth(skill))
        : [];

    /// <summary>The hero grows into what he carries already, into places, and into what his people teach by themselves.</summary>
    static IEnumerable<Opened> OpenedByLevel(LocalRoleState role) =>
        RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData().Where(PieceComparison.IsUpgradeLater).Select(static item => World.GetEquipmentTemplate(item.ItemIndex)!)
            .Select(static piece => new Opened(piece, piece.level.Value) { Open = static () => View<InventoryPanel>().Show(ItemType.Equipment) })
            .Concat((World.GetJobTemplate(role.job.Value)?.shareSkills ?? []).SelectMany(static skill => skill.learnLevels.Select((level, step) => new Opened(skill, level.Value, step + 1))))
            .Concat(Places.Select(static place => new Opened(place, HuntGuide.LevelFor(place)) { Open = () => View<WorldMapPanel>().Show(place) }))
            .Where(thing => thing.Level > role.level.Value);

    static IEnumerable<Opened> OpenedBySoul(LocalRoleState role) =>
        SkillsOf().Where(static skill => !skill.IsAtTop).Select(static skill => new Opened(skill.Template, skill.NeededSoul, skill.Raised + 1))
            .Concat(Dungeons.Select(static dungeon => new Opened(dungeon, dungeon.unlockLevel.Value)))
            .Concat(Places.Where(place => HuntGuide.LevelFor(place) <= role.level.Value).Select(static place => new Opened(place, place.unlockLevel.Value)))
            .Concat(World.GetActiveMobsRaidTemplates().Select(static raid => new Opened(raid, raid.unlockLevel.Value)))
            .Concat(World.GetRaidBossTemplates().Select(static raid => new Opened(raid, raid.levelLimitMin.Value)))
            .Where(thing => thing.Level > role.unlockLevel.Value).Select(static thing => thing with { IsForSoul = true });

    /// <summary>Something that waits for a level of the hero, or of his soul, and which step of it that is.</summary>
    sealed record Opened(IndexTemplate Thing, int Level, int Step = 1)
    {
        public bool IsForSoul { get; init; }
        public Action Open { get; init; } = Open<RoleStatePanel>;

        /// <summary>What the hero has to reach before his soul can.</summary>
        int HeroLevel => IsForSoul ? Level - LevelTable.SoulLead : Level;

        public int LevelsAway(LocalRoleState role) => Math.Max(HeroLevel - role.level.Value, IsForSoul ? Level - role.unlockLevel.Value : 0);

        public Goal Say(LocalRoleState role, bool isPossible) => new(
            Thing.sprite, Step > 1 ? $"{Thing.GetName()} Lv.{Step}" : Thing.GetName(),
            HeroLevel > role.level.Value ? $"{Word("等级")} {role.level}/{HeroLevel}" : $"{Word("魂力")} {role.unlockLevel}/{Level}", isPossible, Open);
    }
}
