/*
 * Turns the look of a fighter into the two things that the stage and the interface need: a
 * FigureKind with its movements, and a Cutout to draw. Both come from the same icon: KindOf finds
 * it in a frozen table, and CutoutOf goes through PlainCutoutOf, which asks KindOf again, so the
 * drawing and the movements belong together. An ornament is combined with the plain cutout and the
 * result is cached, as are cutouts made from bare icons. The table is built once from the base
 * kinds above it and then only read, while the two caches fill as looks are first shown.
 */
using System.Collections.Concurrent;
using System.Collections.Frozen;
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Heroes;
using Lantern.Game.Combat.Show.Moves;

namespace Lantern.Game.Combat.Show;

/// <summary>
/// Maps the icon of a look to a figure and its movements. If an icon has no figure of its own, the icon itself hops across the stage.
/// </summary>
public static class FigureBook
{
    /// <summary>
    /// Base kinds, from which the table below derives its entries. Whatever one leaves out comes
    /// from FigureKind: man, which sets nothing, breathes and strides like Walker and attacks with
    /// Golem.Hew. A change here therefore reaches each derived entry that doesn't override the
    /// movement. None of them names a Figure, so an entry has to add one, or the bare icon is
    /// drawn. They must stay above the table, because static fields are initialized in the order of
    /// the text, and "with" on a kind that is still null would throw.
    /// </summary>
    static readonly FigureKind
        man = new(),
        giant = new() { Walk = Golem.Walk, Attack = Golem.Smash, Die = Golem.Crumble },
        hopper = new() { Walk = Drifter.Hop, Attack = Drifter.Stomp, Flinch = Drifter.Flinch },
        ghost = new()
        {
            Stand = Drifter.Float, Walk = Drifter.Glide, Attack = Drifter.Swoop, Cast = Golem.Conjure, Flinch = Drifter.Flinch, Die = Drifter.Fade
        },
        bird = new() { Stand = Drifter.Flap, Walk = Drifter.Fly, Attack = Drifter.Dive, Flinch = Drifter.Flinch, Die = Drifter.Drop },
        beast = new() { Stand = Beast.Breathe, Walk = Beast.Gallop, Attack = Beast.Pounce, Flinch = Beast.Flinch, Die = Beast.Fall },
        bug = new() { Stand = Creeper.Breathe, Walk = Creeper.Run, Attack = Creeper.Snap, Flinch = Creeper.Flinch, Die = Creeper.Fall },
        snake = new() { Stand = Creeper.Sway, Walk = Creeper.Slither, Attack = Creeper.Lunge, Flinch = Creeper.Flinch, Die = Creeper.Slump },
        dragon = new() { Stand = Wyrm.Hover, Walk = Wyrm.Swim, Attack = Wyrm.Bite, Cast = Wyrm.BreathAttack, Flinch = Wyrm.Flinch, Die = Wyrm.Fall };

    /// <summary>
    /// Keys must match the icon exactly, including case. A repeated key raises no error here: the
    /// later entry silently replaces the earlier one. Several icons may share a drawing, as
    /// "sea-serpent" and "sea-dragon" both do with "jiao". An entry without AttackEffect, such as
    /// "scarecrow", shows the plain spark, and a skill movement left null falls back to Attack:
    /// "robber" sets Strike and Cast but not Shoot, so MovementFor(Shoot) returns Golem.Hew. The
    /// kinds of the heroes are read while this table is built, so their initializers must not
    /// depend on it.
    /// </summary>
    static readonly FrozenDictionary<string, FigureKind> kindsByIcon = new Dictionary<string, FigureKind>
    {
        ["guardian"] = Guardian.Kind,
        ["ranger"] = Ranger.Kind,
        ["fire-mage"] = FireMage.Kind,
        ["lantern-priest"] = Priest.Kind,
        ["barbarian"] = Warrior.Kind,
        ["ninja-heroic-stance"] = Thief.Kind,
        ["djinn"] = WindSpirit.Kind,
        ["deku-tree"] = ForestSpirit.Kind,
        ["robe"] = Wizard.Kind,
        ["imp"] = hopper with { Figure = "imp", AttackEffect = AttackEffects.Claws },
        ["snake"] = snake with { Figure = "snake", AttackEffect = AttackEffects.Claws },
        ["boar"] = beast with { Figure = "boar", AttackEffect = AttackEffects.Smash, Attack = Beast.Gore },
        ["scarecrow"] = hopper with { Figure = "scarecrow" },
        ["werewolf"] = man with { Figure = "moon-wolf", AttackEffect = AttackEffects.Claws, Attack = Golem.Claw },
        ["ghost"] = ghost with { Figure = "wisp", AttackEffect = AttackEffects.Wisp },
        ["angular-spider"] = bug with { Figure = "spider", AttackEffect = AttackEffects.Claws },
        ["hooded-figure"] = man with { Figure = "robber", AttackEffect = AttackEffects.Cut, Attack = Golem.Hew },
        ["robber"] = man with
        {
            Figure = "robber-chief", AttackEffect = AttackEffects.Cut, Walk = Golem.Walk, Attack = Golem.Hew, Strike = Golem.Smash, Cast = Warrior.Kind.Cast
        },
        ["fireflake"] = bird with { Figure = "firefly", AttackEffect = AttackEffects.Light, Cast = Golem.Conjure },
        ["scorpion"] = bug with { Figure = "scorpion", AttackEffect = AttackEffects.Stab },
        ["sand-snake"] = snake with { Figure = "python", AttackEffect = AttackEffects.Claws },
        ["dust-cloud"] = ghost with { Figure = "mirage", AttackEffect = AttackEffects.Ghost },
        ["egyptian-sphinx"] = beast with { Figure = "tomb-guardian", AttackEffect = AttackEffects.Claws, Walk = Beast.Walk, Cast = Beast.Rear },
        ["golem-head"] = giant with { Figure = "clay-soldier", AttackEffect = AttackEffects.Stab, Attack = Golem.Thrust, Strike = Golem.Smash },
        ["vulture"] = bird with { Figure = "vulture", AttackEffect = AttackEffects.Claws },
        ["evil-tree"] = giant with { Figure = "tree-demon", AttackEffect = AttackEffects.Thorn, Attack = Golem.Claw, Cast = Golem.Conjure },
        ["asian-lantern"] = ghost with { Figure = "lantern-ghost", AttackEffect = AttackEffects.Fire },
        ["fox-head"] = man with { Figure = "fox", AttackEffect = AttackEffects.Fire, Walk = Walker.Sweep, Attack = Golem.Claw, Cast = Golem.Conjure },
        ["lion"] = beast with { Figure = "stone-lion", AttackEffect = AttackEffects.Smash, Walk = Beast.Walk, Attack = Beast.Rear },
        ["duality-mask"] = ghost with { Figure = "painted-skin", AttackEffect = AttackEffects.Claws, Attack = Golem.Claw },
        ["wolf-head"] = beast with { Figure = "snow-wolf", AttackEffect = AttackEffects.Claws, Strike = Beast.Bite },
        ["ice-golem"] = giant with { Figure = "ice-spirit", AttackEffect = AttackEffects.Frost, Cast = Golem.Conjure },
        ["person-in-blizzard"] = ghost with { Figure = "snow-woman", AttackEffect = AttackEffects.Frost },
        ["sasquatch"] = giant with { Figure = "snow-ape", AttackEffect = AttackEffects.Smash, Strike = Drifter.Stomp },
        ["crab"] = bug with { Figure = "crab", AttackEffect = AttackEffects.Claws },
        ["oyster-pearl"] = hopper with { Figure = "clam-maiden", AttackEffect = AttackEffects.Light, Cast = Golem.Conjure },
        ["mermaid"] = ghost with { Figure = "merfolk", AttackEffect = AttackEffects.Stab, Attack = Golem.Thrust, Die = Drifter.Drop },
        ["triton-head"] = man with { Figure = "sea-yaksha", AttackEffect = AttackEffects.Stab, Walk = Golem.Walk, Attack = Golem.Thrust, Strike = Golem.Smash },
        ["samurai-helmet"] = man with { Figure = "bamboo-guard", AttackEffect = AttackEffects.Cut, Attack = Golem.Hew },
        ["eagle-emblem"] = bird with { Figure = "thunder-bird", AttackEffect = AttackEffects.Bolt },
        ["lizardman"] = man with { Figure = "dragon-guard", AttackEffect = AttackEffects.Stab, Attack = Golem.Thrust, Strike = Golem.Smash },
        ["mounted-knight"] = ghost with { Figure = "cloud-general", AttackEffect = AttackEffects.Stab, Attack = Golem.Thrust },
        ["rat"] = beast with { Figure = "fire-rat", AttackEffect = AttackEffects.Fire, Attack = Beast.Bite, Cast = Beast.Rear },
        ["black-knight-helm"] = giant with { Figure = "gate-general", AttackEffect = AttackEffects.Cut, Attack = Golem.Hew, Strike = Golem.Smash },
        ["wyvern"] = dragon with { Figure = "young-dragon", AttackEffect = AttackEffects.Fire },
        ["dragon-head"] = dragon with { Figure = "old-dragon", AttackEffect = AttackEffects.Claws },
        ["sea-serpent"] = dragon with { Figure = "jiao", AttackEffect = AttackEffects.Claws },
        ["sea-dragon"] = dragon with { Figure = "jiao", AttackEffect = AttackEffects.Claws },
        ["spiked-dragon-head"] = dragon with { Figure = "torch-dragon", AttackEffect = AttackEffects.Fire },
        ["gargoyle"] = giant with { Figure = "mountain-demon", AttackEffect = AttackEffects.Smash, Strike = Golem.Claw, Cast = Golem.Conjure },
        ["monkey"] = hopper with { Figure = "one-legged-ape", AttackEffect = AttackEffects.Smash },
        ["skeleton-inside"] = ghost with { Figure = "bone-lady", AttackEffect = AttackEffects.Claws, Attack = Golem.Claw, Die = Golem.Crumble },
        ["minotaur"] = giant with { Figure = "bull-demon", AttackEffect = AttackEffects.Cut, Attack = Golem.Hew, Strike = Golem.Smash, Cast = Golem.Conjure },
        ["executioner-hood"] = man with
        {
            Figure = "faceless-judge", AttackEffect = AttackEffects.Ghost, Walk = Walker.Sweep, Attack = Golem.Hew, Cast = Golem.Conjure
        },
        ["manacles"] = ghost with { Figure = "impermanence", AttackEffect = AttackEffects.Ghost, Attack = Golem.Hew, Die = Walker.Fall },
        ["witch-face"] = man with { Figure = "meng-po", AttackEffect = AttackEffects.Wisp, Walk = Walker.Sweep, Attack = Golem.Hew, Cast = Golem.Conjure },
        ["axe-swing"] = giant with { Figure = "xingtian", AttackEffect = AttackEffects.Cut, Attack = Golem.Hew, Strike = Golem.Smash, Cast = Golem.Conjure },
        ["eclipse-flare"] = ghost with { Figure = "hanba", AttackEffect = AttackEffects.Fire, Attack = Golem.Claw },
        ["burning-skull"] = ghost with { Figure = "hanba", AttackEffect = AttackEffects.Fire, Attack = Golem.Claw },
        ["evil-bat"] = bird with { Figure = "bat", AttackEffect = AttackEffects.Claws },
        ["puppet"] = ghost with
        {
            Figure = "paper-man", AttackEffect = AttackEffects.Ghost, Stand = Walker.Breathe, Walk = Drifter.Hop, Flinch = Walker.Flinch
        },
        ["sea-turtle"] = beast with
        {
            Figure = "turtle", AttackEffect = AttackEffects.Smash, Walk = Beast.Walk, Attack = Beast.Bite, Strike = Drifter.Stomp, Cast = Beast.Rear
        },
        ["shambling-zombie"] = man with { Figure = "frozen-corpse", AttackEffect = AttackEffects.Frost, Walk = Drifter.Hop, Attack = Drifter.Swoop },
        ["shrimp"] = man with { Figure = "shrimp", AttackEffect = AttackEffects.Stab, Walk = Drifter.Hop, Attack = Golem.Thrust },
        ["skeleton"] = man with { Figure = "skeleton", AttackEffect = AttackEffects.Cut, Attack = Golem.Hew, Die = Golem.Crumble },
        ["velociraptor"] = beast with
        {
            Figure = "bone-dragon", AttackEffect = AttackEffects.Claws, Walk = Beast.Trot, Attack = Beast.Bite, Die = Golem.Crumble
        },
        ["fairy"] = bird with { Figure = "fairy" },
        ["fox"] = beast with { Figure = "fox-cub" },
        ["saber-toothed-cat-head"] = beast with
        {
            Figure = "nian", AttackEffect = AttackEffects.Claws, Walk = Beast.Trot, Strike = Beast.Bite, Cast = Beast.Rear
        },
        ["tiger-head"] = beast with { Figure = "qiongqi", AttackEffect = AttackEffects.Claws, Walk = Beast.Trot, Strike = Beast.Bite, Cast = Beast.Rear },
        ["oni"] = beast with { Figure = "taowu", AttackEffect = AttackEffects.Claws, Walk = Beast.Trot, Strike = Beast.Bite, Cast = Beast.Rear },
        ["shambling-mound"] = ghost with
        {
            Figure = "hundun", AttackEffect = AttackEffects.Ghost, Stand = Beast.Breathe, Walk = Beast.Walk, Attack = Drifter.Stomp, Flinch = Beast.Flinch
        },
        ["carnivore-mouth"] = hopper with
        {
            Figure = "taotie", AttackEffect = AttackEffects.Smash, Stand = Drifter.Float, Strike = Beast.Bite, Cast = Golem.Conjure, Die = Golem.Crumble
        },
        ["hydra"] = bug with
        {
            Figure = "xiangliu", AttackEffect = AttackEffects.Claws, Stand = Hydra.Sway, Walk = Hydra.Slither,
            Attack = Hydra.Strike, Cast = Hydra.Strike, Die = Hydra.Collapse
        },
    }.ToFrozenDictionary();

    /// <summary>
    /// Cutouts made from the icon itself, for kinds whose Figure is empty. The icon alone is enough
    /// as a key, because colour and accent are only applied later, by PaintedCutout, so looks that
    /// differ just in colour share one entry. Nothing here removes entries, so the cache grows by
    /// one for each such icon. If two threads ask for a new icon at once, both may build a cutout,
    /// but only one is stored and both get that one.
    /// </summary>
    static readonly ConcurrentDictionary<string, Cutout> iconCutouts = [];

    /// <summary>
    /// Plain cutouts joined with the ornament of a skin, whose file name is the ornament's name in
    /// lower case, so the two must be renamed together. FigureOrnament.None is never a key, since
    /// CutoutOf returns earlier for it. The factory gets the whole look but may use only its icon
    /// and ornament: if the result depended on anything else, the first look would decide the
    /// drawing for all later ones with the same key. "sea-serpent" and "sea-dragon" get separate
    /// entries with the same ornament, although they share a figure.
    /// </summary>
    static readonly ConcurrentDictionary<(string, FigureOrnament), Cutout> skinCutouts = [];

    /// <summary>
    /// Chooses in two steps. An empty icon is treated as "imp", which has a figure of its own, so
    /// there is something to draw even without an icon. An icon that isn't in the table gets the
    /// bare hopper, whose empty Figure tells PlainCutoutOf to draw the icon: it stands like
    /// Walker.Breathe, moves by Drifter.Hop and attacks by Drifter.Stomp. The icon must not be
    /// null, because the lookup throws on a null key.
    /// </summary>
    public static FigureKind KindOf(CombatModuleTemplate look) => kindsByIcon.GetValueOrDefault(look.icon == "" ? "imp" : look.icon, hopper);

    /// <summary>Returns the figure of a look, with the ornament of its skin.</summary>
    internal static Cutout CutoutOf(CombatModuleTemplate look) => look.ornament == FigureOrnament.None
        ? PlainCutoutOf(look)
        : skinCutouts.GetOrAdd((look.icon, look.ornament),
            static (key, look) => PlainCutoutOf(look).InFrontOf(FigureFile.Get($"skins/{key.Item2}".ToLowerInvariant())), look);

    /// <summary>
    /// The length decides the source: a kind with a name loads that figure's file, and one with an
    /// empty name gets a cutout of the icon. An empty icon never reaches the icon cache, as KindOf
    /// has already turned it into "imp". FigureView may ask for the cutout in every Fill, so the
    /// icon branch has to stay cached. CutoutOf also calls this inside its own GetOrAdd, which is
    /// fine because ConcurrentDictionary runs factories outside its locks.
    /// </summary>
    static Cutout PlainCutoutOf(CombatModuleTemplate look) => KindOf(look).Figure is { Length: > 0 } figure
        ? FigureFile.Get(figure)
        : iconCutouts.GetOrAdd(look.icon, Cutout.Of);
}
