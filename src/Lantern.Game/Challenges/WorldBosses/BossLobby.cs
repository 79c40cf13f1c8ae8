using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>Base of the dialogs about a world boss. They show the boss and the hero, the remaining health, the drops, and the possible actions.</summary>
public abstract class BossLobby<T> : BaseDialog<T> where T : BossLobby<T>, new()
{
    const float DropHeight = 104;

    /// <summary>Maximum number of drops that are shown below each other. More are shown in two columns.</summary>
    const int MaxWideDrops = 6;

    WindowRoot window = null!;
    Label txDescription = null!;
    Poster poster = null!;
    Slider slHp = null!;
    Label txHp = null!;
    RowList<ShowDropValue, UiBoxItemView> drops = null!;

    protected static LocalRoleState? Role => RoleManager.GetInstance().GetCurrentLocalRoleState();

    /// <summary>Creates the facts above the buttons.</summary>
    protected abstract Node Facts();

    /// <summary>Creates the buttons at the bottom.</summary>
    protected abstract Node[] ActionButtons();

    /// <summary>Creates the controls for choices that belong to the main button, such as who can join the fight.</summary>
    protected virtual Node[] Choices() => [];

    protected void ShowBoss(WorldBossTemplate boss, long hpLeft, long maxHp, List<ShowDropValue> possibleDrops)
    {
        window.Title.Text = NameOf(boss);
        txDescription.Text = boss.GetGlobalDesc();
        poster.Show(boss.mapModuleTemplate);
        ShowFoe(boss, isDead: false);
        poster.Left(Role is { } role ? [PosterFigure.Hero(role.job.Value, role.skinIndex.Value)] : []);
        ShowHealth(hpLeft, maxHp);
        drops.GetComponent<RecyclerView>()!.FixedColumnCount = possibleDrops.Count > MaxWideDrops ? 2 : 1;
        drops.Show(possibleDrops);
    }

    protected void ShowFoe(WorldBossTemplate boss, bool isDead) => poster.Right(PosterFigure.Foe(boss) with { IsShadow = isDead });

    protected void ShowHealth(long hpLeft, long maxHp)
    {
        slHp.Value = maxHp > 0 ? Math.Clamp((float)hpLeft / maxHp, 0, 1) : 0;
        txHp.Text = $"{hpLeft:N0}";
    }

    /// <summary>Labels a button with what it does or, if that isn't possible, with what is missing.</summary>
    protected static void LabelButton(Button button, Label caption, WorldBossTemplate boss, string action, string? obstacle = null)
    {
        var hasSoulLevel = Role?.unlockLevel.Value >= boss.level.Value;
        button.Interactable = hasSoulLevel && obstacle is null;
        caption.Text = obstacle is not null ? Word(obstacle) : hasSoulLevel ? Word(action) : $"{Word("魂力")}{Colon}{boss.level}";
    }

    /// <summary>Shows on the world map where a boss can be fought.</summary>
    protected void ShowPlace(WorldBossTemplate? boss)
    {
        if (boss is not { mapNodeTemplates: [var location, ..] })
            return;
        Hide();
        View<WorldBossCheckDialog>().Hide();
        View<WorldMapPanel>().Show(location);
    }

    internal static string NameOf(WorldBossTemplate boss) => $"Lv.{boss.level} {boss.GetName()}";

    protected sealed override Node Build()
    {
        window = Lobby.Of("", txDescription = Muted(), poster = Node.Create<Poster>(), [Facts(), Lobby.ActionBar(ActionButtons())],
            [.. Choices(), Heading("奖励"), Scroll(drops = Rows<ShowDropValue, UiBoxItemView>(DropHeight, ""))]);
        slHp = Lobby.AddHealthBar(poster, txHp = Text());
        return window;
    }
}
