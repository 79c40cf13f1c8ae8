/*
 * Lays out the role list: the chosen hero on a landscape, its actions, the cards of the roles and
 * the button for entering the game. Build fills the fields, and Refresh then writes the chosen
 * role into them. Without a role, Refresh hides the arrows, the actions and the figure, and
 * disables btJoinGame.
 */
using System.Numerics;
using Lantern.Game.Look.Scenery;
using Lantern.Game.Role;

namespace Lantern.Game.Account;

public sealed partial class RoleListPanel
{
    /// <summary>
    /// ShowCards counts the tile for creating a role too: 2 roles give 3 columns, and from 4 roles
    /// on there are 5.
    /// </summary>
    const int MaxColumns = 5;

    static readonly Color pinnedColor = Color.FromHex("#FFEB04");

    Label txRoleSlots = null!;
    Label txRoleName = null!;
    HeroFigure figure = null!;
    Button btLeft = null!;
    Button btRight = null!;
    /// <summary>
    /// Hidden while no role is chosen. The handlers of its buttons rely on this, as they use
    /// currentLocalRoleState without a check for null.
    /// </summary>
    StackLayout actions = null!;
    Button btPin = null!;
    Image imgPin = null!;
    /// <summary>
    /// Keeps its last picture if the job or the skin of the role is unknown, because ShowRole
    /// returns before setting it. The same goes for skinName.
    /// </summary>
    Image skinIcon = null!;
    Label skinName = null!;
    GridLayout cardGrid = null!;
    RowList<RoleCard, UIRoleItem> cards = null!;
    Button btCreate = null!;
    Button btJoinGame = null!;

    protected override Node Build()
    {
        figure = Node.Create<HeroFigure>().OnGround(0.5f, 660);
        figure.Reflection = 0.5f;
        return Layer(
            Landscape.Of(Color.FromHex("#E8963C"), Color.FromHex("#8A4F32"), "old-pine", "tea-house", "far-pagoda", "old-pine"),
            figure,
            Row(Muted("角色"), txRoleSlots = Text("", Theme.BodyText).Bold()).Padding(new Insets(Theme.Margin, 0)).Height(56).Background(Theme.Pill).Pin(0, 1, 32, -32),
            Amount(TextIcons.Gem, Text().Shows(AccountManager.GetInstance().gems, static gems => $"{gems:N0}"), Theme.Gem).Width(220).Pin(1, 1, -32, -32),
            btLeft = IconButton("chevron-left", () => ShowNeighbour(-1)).Pin(0, 0.62f, 24),
            btRight = IconButton("chevron-right", () => ShowNeighbour(1)).Pin(1, 0.62f, -24),
            Column(
                txRoleName = Text("", 36).Verbatim().Bold().Centered().Outlined(),
                actions = Row(
                    Button(Row(skinIcon = Icon("", 44), skinName = Text("", 26).OneLine().GrowX())
                        .Padding(new Insets(Theme.Margin, 0)).Height(Theme.TouchSize), ChangeSkin).GrowX(),
                    Row(PinButton(), DeleteButton()).Spacing(0).Width(2 * Theme.TouchSize)).Width(520),
                Scroll(cards = Rows<RoleCard, UIRoleItem>(cardGrid = Cards(btCreate = Tile("plus", "创建角色", Open<RoleCreatePanel>)))),
                btJoinGame = PrimaryButton("进入游戏", StartGameV2).Width(640))
                .Spacing(Theme.Margin).Aligned(Align.Stretch, Align.Center).Padding(new Insets(32, Theme.Gap, 32, 24)).OnWater())
            .Stretch().Named(nameof(RoleListPanel));
    }

    /// <summary>
    /// One column is only the start, as ShowCards sets the number with each refresh.
    /// </summary>
    static GridLayout Cards(Node create)
    {
        var grid = Grid(1, 0, create);
        grid.CellSize = new Vector2(184, 246);
        // Leaves space for the glow around the chosen role.
        return grid.Padding(new Insets(Theme.Margin));
    }

    Button PinButton()
    {
        // The reply in Pin2Top ends the pause, whether the request succeeded or failed.
        btPin = IconButton("pin", Pin2Top).PausesAfterTap().Named("PinRole");
        imgPin = btPin.Node.GetComponentInChildren<Image>()!;
        return btPin;
    }

    /// <summary>
    /// The role is read at the tap, since none is chosen yet when the button is built.
    /// </summary>
    Button DeleteButton() => IconButton("trash-can", () => View<DeleteRoleDialog>().Show(currentLocalRoleState!.id.Value)).Named("DeleteRole");
}
