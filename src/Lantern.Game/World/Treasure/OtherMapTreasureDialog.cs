/*
 * Shows a page of other players with their boxes, and the remaining robbery tickets. MapBoxManager
 * receives the page and the ticket numbers in one message and stores both, which updates the list
 * and the text here. Tapping a box leads to MapBoxRobberySelectDialog, tapping elsewhere on the
 * row to the owner's profile.
 */
using Lantern.Game.Role;
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.World;

/// <summary>Lists other players' treasure boxes at the role's place. The party can rob them.</summary>
public sealed class OtherMapTreasureDialog : BaseDialog<OtherMapTreasureDialog>
{
    Label txTickets = null!;
    Label txRecover = null!;

    /// <summary>
    /// Listeners are added here and not in OnShow, which also runs on map changes and would add
    /// another one each time.
    /// </summary>
    protected override void SetUp()
    {
        MapBoxManager.GetInstance().tickets.Bind(this, ShowTickets);
        // A role without challenge points is sent to another place, even while this list is open.
        GameUtil.GetInstance().currentMap.AddListener(_ => { if (IsShown) OnShow(); });
    }

    protected override void OnShow()
    {
        MapBoxManager.GetInstance().boxesOfOthers.Restart();
        MapBoxManager.RequestPage(1);
    }

    protected override void Refresh() => ShowTickets(MapBoxManager.GetInstance().tickets.Value);

    void ShowTickets(RobberyTickets tickets)
    {
        // Until the first answer the tickets are 0 of 0, so an ellipsis is shown. The recovery
        // line stays hidden then, as 0 is not below 0.
        txTickets.Text = MapBoxManager.GetInstance().tickets.IsKnown ? $"{Word("次数")}{Colon}{tickets.Left}/{tickets.Max}" : "…";
        txRecover.Node.Active = tickets.Left < tickets.Max;
        // The extra second makes the request go out after the next ticket is due. It reloads the
        // page that is current by then, and the answer brings new ticket numbers and the next
        // deadline.
        if (txRecover.Node.Active)
            TimeUtils.GetInstance().AddTimeCountdown(txRecover, tickets.Next.SecondsLeft + 1,
                static () => MapBoxManager.RequestPage(MapBoxManager.GetInstance().boxesOfOthers.paging.Value.Page));
    }

    static void BuyTicket() => Ask(static () => $"{Word("购买次数")}{Colon}<sprite=23><color=#849BE4> x{TreasureRules.RobberyPrice}</color>",
        static () => Request(Messages.BoxTicket));

    protected override Node Build() => Window("别人的宝箱",
        Scroll(Rows<MapCompleteBoxList, UiOtherTreasureBox>(136, "这里没有别人的宝箱。").Shows(MapBoxManager.GetInstance().boxesOfOthers.items))
            .NeverShrinks(),
        Row(
            Column(txTickets = Text().Bold().OneLine(), txRecover = Muted("", Theme.SmallText)).Spacing(2).GrowX(),
            Button("购买次数", BuyTicket).Width(220),
            Pager(MapBoxManager.RequestPage).AllowBeyondEnds().Shows(MapBoxManager.GetInstance().boxesOfOthers))).WithWidth(1000);
}

/// <summary>A player with their boxes.</summary>
sealed class UiOtherTreasureBox : ListRow<MapCompleteBoxList>
{
    PlayerRow owner = null!;
    RowList<MapCompleteBoxValue, UiTreasureListItem> boxes = null!;

    /// <summary>Shows an owner. The hunter value is grey if it is below that of the player's hero.</summary>
    protected override void Show(MapCompleteBoxList list)
    {
        owner.Show(new(list.RoleId, $"Lv.{list.UnlockLevel} {list.RoleName}", list.JobIndex, list.SkinIndex, list.UnlockLevel));
        // Without a role state the comparison with null is false, so the value stays light, as it
        // does when both are equal.
        var color = RoleManager.GetInstance().GetCurrentLocalRoleState()?.attackPower.Value > list.AttackPower ? "#8B8577" : "#F4EAD5";
        var guild = list.GuildName == "" ? "" : $"  {Tags.Escape(list.GuildName)}";
        owner.Subtitle.Text = $"<color={color}>{Word("狩猎值")} {list.AttackPower}</color>{guild}";
        boxes.Show(list.MapCompleteBoxValues.OrderByDescending(static box => box.BoxId));
    }

    protected override Node Build() => Button(
        (owner = Node.Create<PlayerRow>()).With(boxes = Rows<MapCompleteBoxValue, UiTreasureListItem>(Row().Spacing(Theme.SmallGap))),
        () => ProfileManager.GetInstance().ShowWithoutActions(Item.RoleId));
}

sealed class UiTreasureListItem : ListRow<MapCompleteBoxValue>
{
    ItemSlot boxIcon = null!;

    protected override void Show(MapCompleteBoxValue box)
    {
        // Uses the time left as the server sent it. Nothing counts down here, so the chest closes
        // only when newer data is shown.
        boxIcon.ShowBox(box.Rarity, box.CloseLeftDuring <= 0);
        boxIcon.Count.Text = TreasureBox.ShareText(box);
    }

    protected override Node Build()
    {
        boxIcon = ItemSlot(112);
        // Passes on the message from the list, because the dialog finds the owner by searching the
        // loaded page for this box. If the page no longer contains it, an empty owner is shown.
        boxIcon.Tapped = () => View<MapBoxRobberySelectDialog>().Show(Item);
        return boxIcon;
    }
}
