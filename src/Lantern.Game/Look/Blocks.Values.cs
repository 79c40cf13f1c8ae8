using Lantern.Engine.Animation;
using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Look;

public static partial class Blocks
{
    /// <summary>A checkbox with a text beside it.</summary>
    public static Toggle Toggle(string source, Action<bool>? onChange = null) => Toggle(Text(source), onChange);

    public static Toggle Toggle(Label text, Action<bool>? onChange = null)
    {
        var tick = Icon("check-mark", 32).Pin(0.5f, 0.5f);
        var box = Layer(tick).Size(48, 48).Background(Theme.Well with { Radius = Theme.SmallRadius });
        var toggle = Row(box, text.GrowX()).Height(Theme.TouchSize).Named("Toggle").Node.AddComponent<Toggle>();
        toggle.Node.AddComponent<PressEffect>().Init(toggle);
        toggle.StateChanged += ShowTick;
        ShowTick();
        return AddListeners(toggle, onChange);

        void ShowTick() => tick.Node.Active = toggle.IsOn;
    }

    /// <summary>One tab of <see cref="Tabs"/>.</summary>
    public static Toggle Tab(string source, Action<bool>? onChange = null) => Tab(Text(source), onChange);

    public static Toggle Tab(Label text, Action<bool>? onChange = null)
    {
        text.Bold().Centered().OneLine();
        var frame = Row(text.GrowX()).Padding(new Insets(Theme.Margin, 0)).Height(56).Background(Theme.Tab).Named("Tab");
        var toggle = frame.Node.AddComponent<Toggle>();
        frame.Node.AddComponent<PressEffect>().Init(toggle);
        toggle.StateChanged += ShowChosen;
        ShowChosen();
        return AddListeners(toggle, onChange);

        void ShowChosen()
        {
            text.Color = toggle.IsOn ? Theme.Ink : Theme.MutedPaper;
            frame.Background(toggle.IsOn ? Theme.ChosenTab : Theme.Tab);
        }
    }

    /// <summary>A row of tabs, one of which is selected.</summary>
    public static StackLayout Tabs(params Toggle[] tabs)
    {
        var group = new ToggleGroup();
        foreach (var tab in tabs)
        {
            tab.Group = group;
            tab.Clicked += tab.ScrollUpBeside;
        }
        return Row(Array.ConvertAll(tabs, static tab => tab.Node)).Spacing(12);
    }

    /// <summary>A field for choosing a number up to a maximum: <c>count.Show(1, max)</c>.</summary>
    public static CountField CountField(Action<int> onChange, bool hasMaxButton = true) => Node.Create<CountField>().Init(onChange, hasMaxButton);

    /// <summary>A short text on a coloured background, for a special property of a row.</summary>
    public static Label Tag(out StackLayout background)
    {
        var text = Text("", 22, Theme.Jade).Bold().OneLine(16);
        background = Row(text).Aligned(Align.Center, Align.Center).Padding(new Insets(12, 0)).Height(34).Background(Theme.Tag);
        return text;
    }

    public static Slider Slider(Action<float>? onChange = null)
    {
        const float HandleSize = 44, RailHeight = 12;
        var handle = Layer().Size(HandleSize, HandleSize).Background(Theme.PrimaryButton with { Radius = 999 }).Pin(0.5f, 0.5f);
        var rail = Rail(Theme.Gold, out var fill).Stretch(new Insets(HandleSize / 2, (Theme.TouchSize - RailHeight) / 2));
        handle.Node.SetParent(rail);
        var slider = Layer(rail).Height(Theme.TouchSize).Named("Slider").Node.AddComponent<Slider>();
        slider.Fill = fill;
        slider.Handle = handle;
        slider.Node.AddComponent<PressEffect>().Init(slider);
        if (onChange is not null)
            slider.AddListener(onChange);
        return slider;
    }

    /// <summary>A progress bar. The player can't move it.</summary>
    public static Slider Bar(Color color, float height = 12)
    {
        var slider = Rail(color, out var fill).Height(height).Named("Bar").Node.AddComponent<Slider>();
        slider.Interactable = false;
        slider.Fill = fill;
        return slider;
    }

    /// <summary>Moves a bar smoothly to a value. Each call allocates a little memory, so this isn't for bars that change all the time.</summary>
    public static void Glide(this Slider bar, float value)
    {
        var start = bar.Value;
        bar.Tween(0.2f, progress => bar.Value = start + (value - start) * progress, key: nameof(Glide));
    }

    /// <summary>A thick bar with a name and a number on it, for a ranking or for progress.</summary>
    public static Slider Meter(Label name, Label value, Color color)
    {
        var meter = Bar(color.WithAlpha(0.42f), 40).Named("Meter");
        var texts = Row(name.OneLine().GrowX(), value.Bold().OneLine()).Spacing(Theme.SmallGap).Padding(new Insets(Theme.Gap, 0)).Stretch();
        name.FontSize = value.FontSize = Theme.SmallText;
        texts.Node.SetParent(meter);
        return meter;
    }

    /// <summary>Progress as a row of lanterns across the whole width. <paramref name="unlitColor"/> is the colour of lanterns that aren't lit.</summary>
    public static LampRow LampRow(int count, Color unlitColor)
    {
        var lamps = new Image[count];
        for (var i = 0; i < count; i++)
            lamps[i] = Icon("lamp").GrowX();
        var line = Layer().Height(3).Background(new PanelStyle { Fill = unlitColor });
        var lampRow = Column(line, Row(Array.ConvertAll(lamps, static lamp => lamp.Node)).Spacing(0)).Spacing(0)
            .Named("LampRow").Node.AddComponent<LampRow>();
        lampRow.Init(lamps, unlitColor);
        return lampRow;
    }

    static Rect Rail(Color color, out Rect fill)
    {
        fill = Layer().Background(new PanelStyle { Fill = color, Radius = 999 }).Stretch();
        return Layer(fill).Background(Theme.Groove);
    }

    /// <summary>A small mark on the upper right corner of a block, with a short text, usually a number.</summary>
    public static StackLayout Badge(Label text) =>
        Row(text.Bold().Centered()).Padding(new Insets(12, 0)).Height(36).Background(Theme.Badge).Pin(1, 1, 4, 4).Named("Badge");

    /// <summary>Shows a number on a button, such as the number of new mails, while it isn't 0.</summary>
    public static T Marked<T>(this T button, Watched<int> news) where T : Component =>
        Mark(button, Badge(Text("", 22).Shows(news, static count => count > 99 ? "99+" : $"{count}")), news, static count => count > 0);

    /// <summary>Shows a dot on a button while the value is true.</summary>
    public static T Marked<T>(this T button, Watched<bool> news) where T : Component =>
        Mark(button, Layer().Size(26, 26).Background(Theme.Badge).Pin(1, 1, 4, 4).Named("Dot"), news, static isNew => isNew);

    /// <summary>Adds the mark. It is updated even while the button is hidden, so that a menu can show that one of its hidden buttons is marked.</summary>
    static T Mark<T, TNews>(T button, Component mark, Watched<TNews> news, Func<TNews, bool> isNew) where T : Component
    {
        mark.Node.Active = false;
        button.Node.Add(mark.ShownWhile(news, isNew));
        return button;
    }

    static Toggle AddListeners(Toggle toggle, Action<bool>? onChange)
    {
        toggle.Clicked += PlayTapSound;
        if (onChange is not null)
            toggle.AddListener(onChange);
        return toggle;
    }

    /// <summary>Plays the soft sound of a tap that changes a value.</summary>
    static void PlayTapSound() => AudioManager.GetInstance().PlayOnce(SoundNumber.Tap);
}
