using Lantern.Engine.Device;
using Lantern.Game.World;

namespace Lantern.Game.Role;

/// <summary>One step of the guide: the <see cref="GuideEvent"/> that completes it, and the hint for the player.</summary>
public sealed record GuideStep(int Event, string Text);

/// <summary>Guides a new player through the first minutes, one step at a time. Steps that the player has already done are skipped.</summary>
public sealed class NewbieGuideManager : Singleton<NewbieGuideManager>, IStartsWithGame
{
    const string SkippedKey = "NewbieGuideManager";

    public static readonly GuideStep[] steps =
    [
        new(GuideEvent.OpenPack, "背包里有村里人给你备的行囊,打开看看。"),
        new(GuideEvent.Wear, "绿色箭头:比身上的好,点开它穿上。"),
        new(GuideEvent.BuyPiece, "找希初村的老周,买双草鞋。"),
        new(GuideEvent.Travel, "出发吧!角色会自己战斗。"),
        new(GuideEvent.Forge, "去强化武器:头几次必成,攻击力马上提高。"),
        new(GuideEvent.RaiseSoul, "提升魂力:新技能、新地方都看魂力。"),
        new(GuideEvent.SpendPoints, "属性点加在带★的一项。"),
        new(GuideEvent.Learn, "魂力够了:学个新技能,升一级就能用。"),
    ];

    /// <summary>The step that is shown; null while the guide is off. Unknown until a hero has entered the game.</summary>
    public readonly Watched<GuideStep?> current = RoleInGame.Value<GuideStep?>(null);

    /// <summary>Goal of the guide that marks the way to the first village: <see cref="GuideEvent.BuyPiece"/>, or 0 if the hero is already there.</summary>
    public static int FirstVillageGoal => GameUtil.GetInstance().currentMap.Value?.index.Value == MapNodeTemplate.StartVillage ? 0 : GuideEvent.BuyPiece;

    static Preferences Preferences => App.Current.Preferences;

    /// <summary>
    /// Marks a step as done. Features call this after the player's action, whether the guide shows this step or not. Does nothing while the guide is off.
    /// </summary>
    public void TriggerEvent(int eventIndex)
    {
        if (current.Value is null || !Array.Exists(steps, step => step.Event == eventIndex))
            return;
        Preferences.SetInt(KeyOf(eventIndex), 1);
        Preferences.Save();
        ShowNext();
    }

    /// <summary>Switches the guide off for good, for later heroes as well.</summary>
    public void Skip()
    {
        current.Value = null;
        Preferences.SetInt(SkippedKey, 1);
        Preferences.Save();
    }

    protected override void Init() => ServerMsgManager.GetInstance().On(Messages.JoinGame, world => Check(world.MapData?.MapIndex ?? 0));

    /// <summary>Starts the guide when a hero enters the game. Ends it for good if the hero is above level 1 or not in the first village.</summary>
    void Check(int place)
    {
        if (current.Value is not null || RoleManager.GetInstance().GetCurrentLocalRoleState() is not { } role)
            return;
        if (Preferences.GetInt(SkippedKey) == 1 || role.level.Value > 1 || place != MapNodeTemplate.StartVillage)
            Skip();
        else
            ShowNext();
    }

    void ShowNext()
    {
        current.Value = steps.FirstOrDefault(static step => Preferences.GetInt(KeyOf(step.Event)) != 1);
        if (current.Value is null)
            Skip();
    }

    static string KeyOf(int eventIndex) => $"NewbieGuide{eventIndex}";
}

/// <summary>Numbers of the player's actions that features report to the guide.</summary>
public static class GuideEvent
{
    public const int OpenPack = 1, BuyPiece = 2, Forge = 3, Wear = 4, BuyBook = 5, ReadBook = 6, Learn = 7, SpendPoints = 8, RaiseSoul = 9, Travel = 10;
}
