using System.Numerics;
using Lantern.Game.Hud;

namespace Lantern.Game.World;

/// <summary>A place on the world map: its lamp, lit while it is open to the hero, and its name.</summary>
sealed class UiMapMobMark : Component, ITranslated
{
    const float Size = 84, NameWidth = 250;

    static readonly PanelStyle dark = new() { Fill = Color.FromHex("#141826").WithAlpha(0.9f), Border = Theme.Line, BorderWidth = 3, Radius = Size / 2 };
    static readonly PanelStyle lit = dark with { Fill = Color.FromHex("#4A2A14"), FillBottom = Color.FromHex("#241410"), Border = Theme.Gold, BorderWidth = 4 };
    static readonly PanelStyle home = lit with { Fill = Color.FromHex("#F0D090"), FillBottom = Color.FromHex("#C08A44") };

    Image sprite = null!;
    Rect disc = null!;
    Label txName = null!;
    Action<MapNodeTemplate> choose = null!;

    public MapNodeTemplate Place { get; private set; } = null!;

    /// <summary>A place with monsters shows who leads them.</summary>
    public void SetData(MapNodeTemplate mapNodeTemplate, Action<MapNodeTemplate> onChoose)
    {
        Place = mapNodeTemplate;
        Node.Name = mapNodeTemplate.name;
        sprite.Sprite = Icons.Get(mapNodeTemplate.spawnDetail.turnValues.LastOrDefault()?.mobInfoValues.FirstOrDefault()?.monsterTemplate.sprite ?? mapNodeTemplate.sprite);
        Translate();
        choose = onChoose;
    }

    public void Translate() => txName.Text = Place.GetName();

    public void SetOpen(bool isOpen)
    {
        var isVillage = Place.IsPeaceful;
        disc.On(!isOpen ? dark : isVillage ? home : lit);
        sprite.Color = !isOpen ? Theme.MutedPaper.WithAlpha(0.4f) : isVillage ? Color.FromHex("#3A1E10") : Color.FromHex("#FFE2AE");
        txName.Color = isOpen ? Theme.Paper : Theme.MutedPaper.WithAlpha(0.75f);
    }

    public void ShowName(bool isShown) => txName.Node.Active = isShown;

    protected override Node Build()
    {
        txName = Text("", 25).Bold().Centered().Width(NameWidth).Pin(0.5f, 0, 0, -8);
        txName.Node.Rect!.Pivot = new Vector2(0.5f, 1);
        txName.Outline = new Outline(Theme.Night.WithAlpha(0.85f), 4);
        disc = Layer(sprite = Icon("", Size * 0.66f).Pin(0.5f, 0.5f)).Size(Size, Size).On(dark);
        return Press(Layer(disc.Pin(0.5f, 0.5f), txName).Size(Size, Size), () => choose(Place)).Guides(() => Place.index.Value == NewbieGuideManager.FirstPlace ? NewbieGuideManager.WayToFirstPlace : 0, 2);
    }
}
