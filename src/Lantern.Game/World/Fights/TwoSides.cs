namespace Lantern.Game.World;

/// <summary>One side of a fight between players: the name of its leader and the remaining health of all its heroes, from 0 to 1.</summary>
public readonly record struct FightSide(string Name, float HealthShare);

/// <summary>Both sides of a fight between players, the player's own side in blue on the left. Shown over the stage and in logs of fights.</summary>
public sealed class TwoSides : Component
{
    const float SwordsWidth = 72, WordWidth = 150;

    static readonly Color ownColor = Theme.Azure, foeColor = Theme.Cinnabar;

    Side left = null!;
    Side right = null!;
    Rect middle = null!;
    Image swords = null!;
    Label txWord = null!;
    (string Own, string Foe) shownNames;

    public void Show(FightSide own, FightSide foe)
    {
        var isSameFight = shownNames == (own.Name, foe.Name);
        shownNames = (own.Name, foe.Name);
        left.Show(own, isSameFight);
        right.Show(foe, isSameFight);
    }

    /// <summary>Shows a word between the sides, such as the result. Without one, crossed swords are shown.</summary>
    public void ShowWord(string word, Color? color = null)
    {
        (txWord.Text, txWord.Color) = (word, color ?? Theme.Paper);
        swords.Node.Active = word == "";
        middle.Width(word == "" ? SwordsWidth : WordWidth);
    }

    /// <summary>Puts the block where all fights show their opponent.</summary>
    public TwoSides PinToStage() => StageEdge.PutAtTop(this);

    protected override void OnDisable() => shownNames = default;

    protected override Node Build()
    {
        (left, right) = (new Side(ownColor, isFoe: false), new Side(foeColor, isFoe: true));
        middle = Layer(swords = Icon("crossed-swords", 56).Pin(0.5f, 0.5f),
            txWord = Text("", 32).Bold().Centered().OneLine(18).Stretch()).Size(SwordsWidth, 72);
        return Row(left.Node, middle, right.Node).Spacing(12).Padding(new Insets(18, 10)).Background(Theme.Glass);
    }

    sealed class Side
    {
        readonly Label txName;
        readonly Label txHealth;
        readonly Slider healthBar;
        float shownShare = -1;

        public Side(Color color, bool isFoe)
        {
            txName = Text("", 28, color).Verbatim().Bold().OneLine();
            txHealth = Text("", Theme.SmallText).Bold().Centered().Outlined(3).Stretch();
            healthBar = Bar(color, 30);
            healthBar.Node.Add(txHealth);
            Node = Column(isFoe ? txName.Right() : txName, healthBar).Spacing(6).GrowX();
        }

        public Node Node { get; }

        /// <param name="isSameFight">Whether the bar moves smoothly. Otherwise it would start from the health in another fight.</param>
        public void Show(FightSide side, bool isSameFight)
        {
            txName.Text = side.Name;
            var share = Math.Clamp(side.HealthShare, 0, 1);
            if (shownShare == share)
                return;
            txHealth.Text = $"{share:P0}";
            if (!isSameFight)
                healthBar.Value = share;
            healthBar.Glide(share);
            shownShare = share;
        }
    }
}
