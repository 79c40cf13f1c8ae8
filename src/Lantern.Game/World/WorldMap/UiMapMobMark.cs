/*
 * Draws one place as a round lamp with its name and a row of treasure box counts below it.
 * WorldMapPanel creates a mark for each place of the land shown and calls SetData first, since the
 * other methods read Place. After that, three independent updates reach the mark: SetOpen when the
 * set of open places changes, RefreshMapBoxProgress when the box data changes, and ShowName when
 * the zoom changes. A press hands Place to the callback given to SetData.
 */
using System.Numerics;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>The mark of a place on the world map: a lamp, lit if the place is open to the hero, and its name.</summary>
sealed class UiMapMobMark : Component, ITranslated
{
    const float Size = 84, NameWidth = 250;

    /// <summary>
    /// A radius of half the size turns the square into a circle.
    /// </summary>
    static readonly PanelStyle dark = new() { Fill = Color.FromHex("#141826").WithAlpha(0.9f), Border = Theme.Line, BorderWidth = 3, Radius = Size / 2 };
    static readonly PanelStyle lit = dark with { Fill = Color.FromHex("#4A2A14"), FillBottom = Color.FromHex("#241410"), Border = Theme.Gold, BorderWidth = 4 };
    static readonly PanelStyle village = lit with { Fill = Color.FromHex("#F0D090"), FillBottom = Color.FromHex("#C08A44") };

    Image placeIcon = null!;
    Rect disc = null!;
    Label txName = null!;
    StackLayout boxRow = null!;
    Label txBoxProgress = null!;
    Label txOwnBoxes = null!;
    Label txOtherBoxes = null!;
    Action<MapNodeTemplate> choose = null!;

    public MapNodeTemplate Place { get; private set; } = null!;

    /// <summary>Sets the place. If it has monsters, the icon shows the first one of the final turn.</summary>
    public void SetData(MapNodeTemplate mapNodeTemplate, Action<MapNodeTemplate> onChoose)
    {
        Place = mapNodeTemplate;
        Node.Name = mapNodeTemplate.name;
        // A place without turns, or whose last turn has no monsters, yields null here and falls
        // back to its own sprite.
        placeIcon.Sprite = Icons.Get(mapNodeTemplate.spawnDetail.turnValues.LastOrDefault()?.mobInfoValues.FirstOrDefault()?.monsterTemplate.sprite
            ?? mapNodeTemplate.sprite);
        Translate();
        choose = onChoose;
    }

    public void Translate() => txName.Text = Place.GetName();

    public void SetOpen(bool isOpen)
    {
        var isVillage = Place.IsPeaceful;
        // Being closed takes precedence: a closed village is dark like any other closed place.
        disc.Background(!isOpen ? dark : isVillage ? village : lit);
        placeIcon.Color = !isOpen ? Theme.MutedPaper.WithAlpha(0.4f) : isVillage ? Color.FromHex("#3A1E10") : Color.FromHex("#FFE2AE");
        txName.Color = isOpen ? Theme.Paper : Theme.MutedPaper.WithAlpha(0.75f);
    }

    public void ShowName(bool isShown)
    {
        txName.Node.Active = isShown;
        // The box row needs a negative challengeValueModify as well as visible names. Its texts
        // are still updated while it is hidden.
        boxRow.Node.Active = isShown && Place.challengeValueModify.Value < 0;
    }

    /// <summary>
    /// Shows the progress of the player's next treasure box here, the number of own boxes, and the number of other players' boxes,
    /// followed by how many of them are valuable.
    /// </summary>
    public void RefreshMapBoxProgress(MapBoxInfo? allBoxes)
    {
        // From the tenth own box on, the percentage becomes "--" and the count turns red.
        const int AlmostFull = 9;
        var own = CountHere(allBoxes?.MapCompleteBoxInfos);
        var progress = allBoxes?.MapProgressBoxValues.FirstOrDefault(box => box.MapIndex == Place.index.Value);
        // Progress 2 of 3 gives 200 / 3, shown as 66%, because the division drops the fraction.
        // The pattern requires a positive MaxProgress, which also prevents a division by zero. A
        // missing entry shows 0%.
        txBoxProgress.Text = own > AlmostFull ? "--" : $"{(progress is { Progress: > 0, MaxProgress: > 0 } ? 100L * progress.Progress / progress.MaxProgress : 0)}%";
        SetText(txOwnBoxes, own, own > AlmostFull ? $"<color=#f33>x{own}</color>" : $"x{own}");
        var (others, rare) = (CountHere(allBoxes?.OtherPlayerMapCompleteBoxInfos), CountHere(allBoxes?.OtherPlayerMapGoodBoxInfos));
        // With 7 boxes of others, 2 of them rare, the text is x7(+2), with +2 in the colour of
        // epic items.
        SetText(txOtherBoxes, others, rare < 1 ? $"x{others}" : $"x{others}({ItemUtil.GetInstance().GetRarityColorString(Rarity.Epic, $"+{rare}")})");

        // Adds up all entries for this place. A missing list counts as 0.
        int CountHere(IEnumerable<MapCompleteBoxInfo>? counts) => counts?.Where(box => box.MapIndex == Place.index.Value).Sum(static box => box.Number) ?? 0;

        static void SetText(Label label, int number, string text)
        {
            label.Text = text;
            // The parent is the row made by BoxNumber, so the icon disappears together with a
            // count of 0.
            label.Node.Parent!.Active = number > 0;
        }
    }

    static StackLayout BoxNumber(string icon, Color color, Label text) => Row(Icon(icon, 28, color), text.Bold().OneLine()).Spacing(4);

    protected override Node Build()
    {
        txName = Text("", 25).Bold().Centered().Outlined().Width(NameWidth);
        boxRow = Row(
            BoxNumber("chest", Theme.Gold, txBoxProgress = Text("", 22)), BoxNumber("locked-chest", Theme.Gold, txOwnBoxes = Text("", 22)),
            BoxNumber("robber", Theme.Cinnabar, txOtherBoxes = Text("", 22)))
            .Spacing(10).Padding(new Insets(10, 2)).Background(Theme.Glass);
        var texts = Column(txName, boxRow).Spacing(2).Aligned(Align.Start, Align.Center).Pin(0.5f, 0, 0, -8);
        texts.Node.Rect!.Pivot = new Vector2(0.5f, 1);
        disc = Layer(placeIcon = Icon("", Size * 0.66f).Pin(0.5f, 0.5f)).Size(Size, Size).Background(dark);
        // The lambda reads choose and Place at the time of the press, because both are still unset
        // when Build runs.
        return Pressable(Layer(disc.Pin(0.5f, 0.5f), texts).Size(Size, Size), () => choose(Place))
            .Guides(() => Place.index.Value == MapNodeTemplate.StartVillage ? NewbieGuideManager.FirstVillageGoal : 0, 2);
    }
}
