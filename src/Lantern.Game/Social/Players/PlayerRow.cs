namespace Lantern.Game.Social;

/// <summary>
/// Row of a player in a list: the hero's icon with a light that shows whether the player is online, the name and the level. A list can write more
/// into <see cref="Subtitle"/>, or add blocks on the right.
/// </summary>
public sealed class PlayerRow : Component
{
    ItemSlot heroIcon = null!;
    Rect onlineLight = null!;
    Image nameIcon = null!;
    Label txName = null!;
    StackLayout row = null!;

    /// <summary>The text below the name.</summary>
    public Label Subtitle { get; private set; } = null!;

    public void Show(KnownPlayer player)
    {
        heroIcon.Show(Icons.OfHero(player.Job, player.Skin), player.IsOnline == false ? Theme.Line : Theme.Gold);
        onlineLight.Background(Theme.Pill with { Fill = player.IsOnline == true ? Theme.Online : Theme.Offline });
        onlineLight.Node.Active = player.IsOnline is not null;
        txName.Text = player.Name;
        Subtitle.Text = $"Lv.{player.Level}";
    }

    /// <summary>Shows an icon before the name, such as that of the office in the guild. An empty text hides it.</summary>
    public void SetNameIcon(string icon)
    {
        nameIcon.Node.Active = icon != "";
        if (icon != "")
            nameIcon.Sprite = Icons.Get(icon);
    }

    public PlayerRow With(params Node[] rightBlocks)
    {
        foreach (var block in rightBlocks)
            block.SetParent(row);
        return this;
    }

    protected override Node Build() => row = Row(
        Layer(heroIcon = ItemSlot(88), onlineLight = Layer().Size(22, 22).Pin(1, 1, 6, 6)).Size(88, 88),
        Column(Row(nameIcon = Icon("", 32).Hidden(), txName = Text("", 30).Verbatim().Bold().OneLine()).Spacing(Theme.SmallGap),
            Subtitle = Muted("", Theme.SmallText).OneLine()).Spacing(2).GrowX())
        .Padding(new Insets(12, 0)).Height(112);
}
