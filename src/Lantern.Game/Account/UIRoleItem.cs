/*
 * Shows one role as a card. RoleListPanel makes a RoleCard for each role, and Show writes it into
 * the nodes from Build. A tap passes the role to Choose, which refreshes the list with new cards.
 */
using Lantern.Game.Role;

namespace Lantern.Game.Account;

/// <summary>
/// Index counts from 0 in the sorted list, with pinned roles first, so a role's number can change
/// when one is pinned.
/// </summary>
public sealed record RoleCard(LocalRoleState Role, int Index, bool IsChosen);

/// <summary>A role of the account in the role list. Only the figure of the chosen role is animated.</summary>
public sealed class UIRoleItem : ListRow<RoleCard>
{
    Label txIndex = null!;
    Label roleLevel = null!;
    Image pinMark = null!;
    Image jobIcon = null!;
    HeroFigure figure = null!;

    protected override void Show(RoleCard card)
    {
        var role = card.Role;
        txIndex.Text = $"{card.Index + 1}";
        roleLevel.Text = $"Lv.{role.level}";
        // A time of 0 means that the role isn't pinned.
        pinMark.Node.Active = role.pin2TopTime.Value > 0;
        jobIcon.Sprite = Icons.OfHero(role.job.Value, role.skinIndex.Value);
        figure.IsAnimated = card.IsChosen;
        figure.SetData(role.job.Value, role.skinIndex.Value);
        this.Background(card.IsChosen ? Theme.ChosenFigureBox : Theme.FigureBox);
    }

    protected override Node Build() => Button(Layer(
            (figure = Node.Create<HeroFigure>()).Stretch(new Insets(14, 26, 14, 50)),
            txIndex = Text("", 24, Theme.Ink).Bold().Pin(0, 1, 16, -8),
            pinMark = Icon("pin", 32, Theme.Cinnabar).Pin(1, 1, -10, -10),
            jobIcon = Icon("", 32).Pin(0, 0, 14, 10),
            roleLevel = Text("", 24).Bold().Outlined(3).Pin(1, 0, -14, 8)).GrowY(),
        () => View<RoleListPanel>().Choose(Item.Role));
}
