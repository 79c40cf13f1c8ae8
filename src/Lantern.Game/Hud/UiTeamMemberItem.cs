using Lantern.Engine.Timing;
using Lantern.Game.Combat;
using Lantern.Game.Social;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>A member of the party, or of a team that fights instead of it, with health and mana; or a free slot.</summary>
public sealed class UiTeamMemberItem : ListRow<TeamMemberInfo>, IFixedStep
{
    /// <summary>Seconds between two updates. Numbers that change with every hit can't be read.</summary>
    const float RefreshInterval = 0.2f;

    /// <summary>Placeholder for a free slot.</summary>
    public static readonly TeamMemberInfo nobody = new(new());

    /// <summary>Background that highlights the player's own hero.</summary>
    static readonly PanelStyle ownBackground = new() { Fill = Theme.Gold.WithAlpha(0.12f), Radius = Theme.SmallRadius };
    static readonly PanelStyle otherBackground = ownBackground with { Fill = Color.Clear };

    ItemSlot icon = null!;
    Label txTeamIndex = null!;
    Label txRoleName = null!;
    Label txLevel = null!;
    Label txReborn = null!;
    Image leaderMark = null!;
    Image statusIcon = null!;
    Image deadIcon = null!;
    Rect onlineIcon = null!;
    Rect rebornCover = null!;
    VitalBar hp = null!;
    VitalBar mp = null!;
    StackLayout card = null!;
    Button freeSlot = null!;
    UiTeamMemberDamage damage = null!;
    float secondsSinceRefresh;
    long secondsToRebirth = -1;

    public void FixedStep()
    {
        secondsSinceRefresh += App.Clock.FixedDelta;
        if (secondsSinceRefresh < RefreshInterval)
            return;
        secondsSinceRefresh = 0;
        Refresh();
    }

    protected override void Show(TeamMemberInfo member)
    {
        freeSlot.Node.Active = member == nobody;
        card.Node.Active = member != nobody;
        if (member == nobody)
            return;
        var state = member.encryptionTeamMemberValue.encryptionRoleStateData;
        icon.Sprite = Icons.OfHero(state.jobId, state.skinIndex);
        txRoleName.Text = state.name;
        txLevel.Text = $"L{state.unlockLevel}";
        // Defeated heroes keep their number. They return with it.
        if (member.combatModule is { } hero)
            txTeamIndex.Text = $"{hero.TeamIndex + 1}";
        leaderMark.Node.Active = IsOfParty && member.RoleId == TeamManager.GetInstance().GetTeamData()?.leaderId;
        var isOwn = member.RoleId == SyncUtils.GetInstance().GetRoleId();
        card.Background(isOwn ? ownBackground : otherBackground);
        damage.Show(member.RoleId);
        // The server only reports the status of other members of the party.
        ShowStatus(isOwn || !IsOfParty ? MemberStatus.Online : TeamManager.GetInstance().GetTargetTeamMemberStatus(member.RoleId));
        Refresh();
    }

    /// <summary>Whether this is a member of the party, and not of a team that fights instead of it.</summary>
    bool IsOfParty => TeamManager.GetInstance().Find(Item.RoleId) == Item;

    void ShowStatus(long status)
    {
        statusIcon.Node.Active = status >= MemberStatus.Busy;
        onlineIcon.Node.Active = status < MemberStatus.Busy;
        onlineIcon.Background(Theme.Pill with { Fill = Color.FromHex(status < MemberStatus.Offline ? "#66FF66" : "#E6E6E6") });
    }

    void OnClick()
    {
        if (IsOfParty)
            View<TeamActionDialog>().Show(Item.encryptionTeamMemberValue);
        else
            ProfileManager.GetInstance().ShowWithoutActions(Item.RoleId);
    }

    void Refresh()
    {
        if (Item == nobody)
            return;
        // Members of the party who are only away, for example on the way back from a fight, aren't defeated.
        var isDefeated = Item.combatModule is null && (Item.RebornAt > 0 || !IsOfParty);
        if (Item.combatModule?.GetCombat() is { } hero)
        {
            hp.Show(hero.GetTempCombatState().hp, hero.GetCombatState(StateType.MaxHp), hero.GetCurrentShield());
            mp.Show(hero.GetTempCombatState().mp, hero.GetCombatState(StateType.MaxMp));
        }
        else if (isDefeated)
            hp.ShowEmpty();
        var secondsLeft = Item.RebornAt > 0 ? Math.Max(0, Item.RebornAt - CombatManager.GetInstance().Now) / 1000 : -1;
        // In villages, party members are on the stage as other players. Don't cover their cards there.
        rebornCover.Node.Active = Item.combatModule is null or { IsActive: false } && !OtherPlayerManager.GetInstance().ShownPlayers.ContainsKey(Item.RoleId);
        deadIcon.Node.Active = isDefeated;
        if (secondsToRebirth != secondsLeft)
            txReborn.Text = (secondsToRebirth = secondsLeft) < 0 ? "" : $"{secondsLeft}s";
    }

    protected override Node Build()
    {
        (icon = ItemSlot(64)).Color = Theme.Gold;
        (txTeamIndex = icon.Count).Color = Theme.Gold;
        hp = Node.Create<VitalBar>();
        (mp = Node.Create<VitalBar>()).Color = Theme.Azure;
        rebornCover = Layer(Row(deadIcon = Icon("death-skull", 40, Theme.Paper), txReborn = Text("", 36).Bold()).Spacing(Theme.SmallGap).Pin(0.5f, 0.5f))
            .Background(new PanelStyle { Fill = Theme.Night.WithAlpha(0.65f), Radius = Theme.SmallRadius }).Stretch();
        var heroRow = Row(
            Column(icon, txLevel = Muted("", 20).Centered()).Spacing(2),
            Column(
                Row(leaderMark = Icon("crown", 22), txRoleName = Text("", 24).Verbatim().OneLine(16).GrowX(), statusIcon = Icon("hourglass", 20),
                    onlineIcon = Layer().Size(12, 12)).Spacing(4).Height(32),
                hp, mp).Spacing(3).GrowX()).Spacing(Theme.SmallGap).Aligned(Align.Start, Align.Start).Padding(new Insets(4, 4));
        card = Column(
            Pressable(Layer(heroRow.Stretch(), rebornCover), OnClick).GrowY(),
            (damage = Node.Create<UiTeamMemberDamage>()).ShownWhile(DamageMeter.GetInstance().isOn, static isOn => isOn)).Spacing(4).Stretch();
        var slotIcon = Icon("plus", 36, Theme.MutedPaper);
        TeamManager.GetInstance().recruiting.Bind(slotIcon, isOpen => slotIcon.Sprite = Icons.Get(isOpen ? "flying-flag" : "plus"));
        freeSlot = Pressable(Layer(slotIcon.Pin(0.5f, 0.5f))
            .Background(Theme.EmptySlot with { Radius = Theme.SmallRadius }).Stretch(), Open<TeamInviteDialog>);
        return Layer(card, freeSlot);
    }
}
