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
}

/// <summary>
/// While the guide isn't speaking, there is always a next thing to do: the first line of the table that finds one. Each
/// looks at the game's data and at what is known of the hero. Whoever has looked at one and left it is shown another, until something
/// about it changes; what he has left three times isn't named again that day.
/// </summary>
public sealed partial class Goals : Singleton<Goals>, IStartsWithGame
{
    const float Pause = 0.3f;
    const int MostTimesLeft = 3;

    /// <summary>Kept on the device once the player has been shown where its sound is.</summary>
    const string SoundShown = "SoundShown";

    static readonly Func<LocalRoleState, Goal?>[] table =
    [
        // What can be done now, the quickest first.
        Pack, Piece, Points, NewSkill, SoulBehind, .. OutsideFights(MoveOn), Sound, CheckIn, Letter, Box,
        .. OutsideFights(Room, Unfinished, ShopHere), Forging, .. OutsideFights(Dungeon, Swarm, Boss, Raid, Shop, Hunt, Ride),
        Enchanting, Skill, Soul, Artifact, Codex, .. OutsideFights(Company, Treasure), Guild, .. OutsideFights(Duel, Again, Depart),
        // What has to be waited for.
        .. OutsideFights(Entry), Power, Opening, Level, Fame,
    ];

    /// <summary>Nothing while the guide itself leads the player.</summary>
    public readonly Watched<Goal?> next = RoleInGame.Value<Goal?>(null);

    /// <summary>Of a day, each with what has found it: the next one begins with all that can be done again.</summary>
    readonly Dictionary<(string Name, string Note, MapNodeTemplate? Village), Func<LocalRoleState, Goal?>> left = [];
    readonly Dictionary<string, int> timesLeft = [];
    Func<LocalRoleState, Goal?>? finder;
    (Goal Goal, Func<LocalRoleState, Goal?> Find)? followed;
    int day;

    static MapNodeTemplate? Here => GameUtil.GetInstance().currentMap.Value;
    static ScriptObjectManager World => ScriptObjectManager.GetInstance();
    static RoleInventoryManager Bag => RoleInventoryManager.GetInstance();
    static IReadOnlyList<EncryptionItemData> Worn => RoleEquipmentManager.GetInstance().GetRoleEquipmentData();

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
            (next.Value, finder) = table.Select(find => (Goal: find(role), find))
                .FirstOrDefault(found => found.Goal is { } goal && !(goal.IsPossible && IsLeft(goal)));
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
        followed = (goal, finder!);
        LookSoon();
        goal.Open();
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
    static IEnumerable<Func<LocalRoleState, Goal?>> OutsideFights(params Func<LocalRoleState, Goal?>[] finders) =>
        finders.Select(static find => (Func<LocalRoleState, Goal?>)(role => GameUtil.GetInstance().fightPlace.Value is null ? find(role) : null));

    bool IsLeft(Goal goal) => left.ContainsKey(KeyOf(goal)) || timesLeft.GetValueOrDefault(goal.Name) >= MostTimesLeft;

    /// <summary>He is back where he was, and could still do it.</summary>
    void CountLeft(LocalRoleState role)
    {
        if (followed is not var (goal, find) || PanelManager.GetInstance().FindTop() is not null)
            return;
        followed = null;
        if (find(role) is { } found && (found.Name, found.Note) == (goal.Name, goal.Note))
            timesLeft[goal.Name] = timesLeft.GetValueOrDefault(goal.Name) + 1;
    }

    void Forget()
    {
        left.Clear();
        timesLeft.Clear();
        followed = null;
    }

    /// <summary>What he has done after all may come again, and is named again then. A fight hides much of it.</summary>
    void ForgetDone(LocalRoleState role)
    {
        if (GameUtil.GetInstance().fightPlace.Value is not null)
            return;
        foreach (var (goal, find) in left)
            if (find(role) is not { } found || found.Name == goal.Name && found.Note != goal.Note)
                left.Remove(goal);
    }

    /// <summary>A fallen turn changes many things at once.</summary>
    void LookSoon() => Later(Pause, Look, this);

    /// <summary>In a village he wants to be led on to what he came for.</summary>
    static (string, string, MapNodeTemplate?) KeyOf(Goal goal) =>
        (goal.Name, goal.Note, goal.IsElsewhere && Here is { IsPeaceful: true } village ? village : null);
}
