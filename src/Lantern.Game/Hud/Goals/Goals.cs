using Lantern.Game.Challenges;
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>Something worth doing.</summary>
/// <param name="Note">What it still takes, or what is good about it.</param>
/// <param name="Open">Leads to where it can be done, or tells about what he has to wait for.</param>
/// <param name="IsPossible">The player can do it now.</param>
public sealed record Goal(string Icon, string Name, string Note, Action Open, bool IsPossible = true)
{
    /// <summary>He goes somewhere for it first, and is led on when he is there.</summary>
    public bool IsElsewhere { get; init; }

    /// <summary>It isn't done with by a look: whoever has nothing else to do is led there once more.</summary>
    public bool ComesAgain { get; init; }
}

/// <summary>
/// While the guide isn't speaking, there is always a next thing to do: the first line of the table that finds one. Each
/// looks at the game's data and at what is known of the hero. Whoever has looked at one and left it is shown another, until something
/// about it changes or, of a fight or a better piece, until nothing else is left to do; what he has left three times isn't named again that day.
/// </summary>
public sealed partial class Goals : Singleton<Goals>, IStartsWithGame
{
    /// <summary>One line of the table.</summary>
    delegate Goal? Finder(LocalRoleState role);

    const float Pause = 0.3f;

    /// <summary>Kept on the device once the player has been shown where its sound is.</summary>
    const string SoundShown = "SoundShown";

    static readonly Finder[] table =
    [
        // What takes a tap or two, and makes him stronger for all that follows.
        Pack, Piece, Repair, Points, NewSkill, SoulBehind, .. OutsideFights(Room, ShopHere), Forging, .. AtRest(MoveOn),
        Sound, CheckIn, Letter, Earnings, Box, .. AtRest(Unfinished, Shop), Enchanting, Soul, Skill, Artifact,
        // Fights and ways.
        .. OutsideFights(Boss), .. AtRest(Called, Dungeon), .. OutsideFights(Swarm), .. AtRest(Raid, Hunt, Ride), Codex, .. AtRest(Company, Treasure),
        Guild, .. AtRest(Depart, Banner, Again, Duel),
        // What has to be waited for.
        .. OutsideFights(Entry), Power, Opening, Level, Fame,
    ];

    /// <summary>Nothing while the guide itself leads the player.</summary>
    public readonly Watched<Goal?> next = RoleInGame.Value<Goal?>(null);

    Finder? finder;
    int day;

    static MapNodeTemplate? Here => GameUtil.GetInstance().currentMap.Value;
    static ScriptObjectManager World => ScriptObjectManager.GetInstance();
    static RoleInventoryManager Bag => RoleInventoryManager.GetInstance();
    static IReadOnlyList<EncryptionItemData> Worn => RoleEquipmentManager.GetInstance().GetRoleEquipmentData();

    /// <summary>From the moment in which he sets out for it: the curtain is still closing then.</summary>
    static bool IsFighting => GameUtil.GetInstance() is var game && (game.fightPlace.Value is not null || game.SpecialAction());

    static bool IsGuideSilent => NewbieGuideManager.GetInstance() is { current.IsKnown: true } guide && (guide.current.Value is null || guide.isRead.Value);

    public void Look()
    {
        if (day != TimeUtils.GetInstance().Today)
            Forget();
        day = TimeUtils.GetInstance().Today;
        if (IsGuideSilent && RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role)
        {
            CountLeft(role);
            ForgetDone(role);
            (next.Value, finder) = Find(role);
        }
        else
            next.Value = null;
    }

    public void Follow()
    {
        if (next.Value is not { } goal)
            return;
        // What he leaves in a village isn't worth the way back.
        left[KeyOf(goal)] = left[(goal.Name, goal.Note, null)] = finder!;
        followed = (goal, finder!, Here);
        LookSoon();
        goal.Open();
    }

    /// <summary>What he hasn't looked at yet, then the fights and better pieces that he has only looked at, and at last what he has to wait for.</summary>
    (Goal? Goal, Finder? Find) Find(LocalRoleState role)
    {
        var found = table.Select(find => (Goal: find(role), Find: find)).Where(static found => found.Goal is not null);
        var first = found.FirstOrDefault(found => !(found.Goal!.IsPossible && IsLeft(found.Find, found.Goal)));
        return first.Goal is { IsPossible: true }
            ? first
            : found.Where(found => found.Goal is { IsPossible: true, ComesAgain: true } && TimesLeft(found) < MostTimesLeft)
                .OrderBy(TimesLeft).FirstOrDefault(first);

        int TimesLeft((Goal? Goal, Finder Find) found) => timesLeft.GetValueOrDefault((found.Find, found.Goal!.Name));
    }

    /// <summary>The game begins in silence, so that it surprises nobody. Who wants to hear it should know where.</summary>
    static Goal? Sound(LocalRoleState role)
    {
        var isSilent = GameSettings.GetInstance() is { musicAudio.Value: 0, effectAudio.Value: 0 };
        return isSilent && App.Current.Preferences.GetInt(SoundShown) == 0 ? new("speaker", Word("打开声音"), "", ShowSound) : null;
    }

    static void ShowSound()
    {
        App.Current.Preferences.SetInt(SoundShown, 1);
        Open<SettingsDialog>();
    }

    /// <summary>Nobody is called away from a dungeon or a duel.</summary>
    static IEnumerable<Finder> OutsideFights(params Finder[] finders) =>
        finders.Select(static find => (Finder)(role => IsFighting ? null : find(role)));

    /// <summary>Nor from what he is on his way to, or has come for.</summary>
    static IEnumerable<Finder> AtRest(params Finder[] finders) => finders.Select(static find => (Finder)(role => IsBusy(role) ? null : find(role)));

    static bool IsBusy(LocalRoleState role) => IsFighting || role.targetMapId.Value != 0 || BossWay.GetInstance().Reached is not null;

    /// <summary>A fallen turn changes many things at once.</summary>
    void LookSoon() => Later(Pause, Look, this);
}
