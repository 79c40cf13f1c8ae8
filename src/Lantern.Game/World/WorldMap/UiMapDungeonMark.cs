/*
 * Draws one dungeon as a framed icon with its name, and opens DungeonDialog when pressed. SetData
 * must come first, because it stores the template that translation, the unlock check and the press
 * handler read. WorldMapPanel then passes in the hero's soul level, which picks the colours, and
 * switches the name off when the map is zoomed out.
 */
using System.Numerics;

namespace Lantern.Game.World;

/// <summary>The mark of a dungeon on the world map. It glows if the dungeon is open to the hero.</summary>
sealed class UiMapDungeonMark : Component, ITranslated
{
    const float Size = 92, NameWidth = 250;

    static readonly PanelStyle dark = new() { Fill = Color.FromHex("#141826").WithAlpha(0.9f), Border = Theme.Line, BorderWidth = 3, Radius = 20 };
    static readonly PanelStyle lit = dark with
    {
        Fill = Color.FromHex("#2A1420"), FillBottom = Color.FromHex("#7A2E1C"), Border = Theme.Amber, Glow = Theme.Amber.WithAlpha(0.35f), GlowSize = 18
    };

    Image dungeonIcon = null!;
    Rect frame = null!;
    Label txName = null!;
    DungeonTemplate dungeon = null!;

    public void SetData(DungeonTemplate dungeonTemplate)
    {
        dungeon = dungeonTemplate;
        Node.Name = dungeon.name;
        Node.Rect!.Position = dungeon.mapNodePosition * Terrain.Scale;
        dungeonIcon.Sprite = Icons.Get(dungeon.sprite);
        Translate();
    }

    public void Translate() => txName.Text = dungeon.GetName();

    public void SetSoulLevel(int soulLevel)
    {
        // The limit is inclusive: an unlock level of 3 opens at soul level 3. The panel passes 0
        // if there is no role.
        var isOpen = soulLevel >= dungeon.unlockLevel.Value;
        frame.Background(isOpen ? lit : dark);
        dungeonIcon.Color = isOpen ? Color.FromHex("#FFC890") : Theme.MutedPaper.WithAlpha(0.4f);
        txName.Color = isOpen ? Theme.Amber : Theme.MutedPaper.WithAlpha(0.75f);
    }

    public void ShowName(bool isShown) => txName.Node.Active = isShown;

    protected override Node Build()
    {
        txName = Text("", 25).Bold().Centered().Outlined().Width(NameWidth).Pin(0.5f, 0, 0, -8);
        // The pivot is the middle of the top edge, so the name hangs below the frame.
        txName.Node.Rect!.Pivot = new Vector2(0.5f, 1);
        frame = Layer(dungeonIcon = Icon("", Size * 0.7f).Pin(0.5f, 0.5f)).Size(Size, Size).Background(dark);
        return Pressable(Layer(frame.Pin(0.5f, 0.5f), txName).Size(Size, Size), () => View<DungeonDialog>().Show(dungeon));
    }
}
