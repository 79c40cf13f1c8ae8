namespace Lantern.Game.Look;

public static partial class Blocks
{
    public static Label Text(string source = "", float size = Theme.BodyText, Color? color = null)
    {
        var label = Node.Create<Label>();
        label.FontSize = size;
        label.Color = color ?? Theme.Paper;
        if (source != "")
            Translate(label, source);
        return label;
    }

    public static Label Title(string source = "") => Text(source, Theme.TitleText, Theme.Gold).Bold().Centered().OneLine(22);

    public static Label Heading(string source = "") => Text(source, Theme.HeadingText, Theme.Gold).Bold();

    public static Label Muted(string source = "", float size = Theme.BodyText) => Text(source, size, Theme.MutedPaper);

    /// <summary>A row with a name on the left and its values on the right.</summary>
    public static StackLayout Labeled(string name, params Node[] values) => Row([Muted(name).GrowX(), .. values]);

    /// <summary>An amount with its icon, such as money, energy or a price.</summary>
    public static StackLayout Amount(string icon, Label amount, Color color)
    {
        amount.Bold().OneLine().Right().Color = color;
        return Row(Icon(icon, 36, color), amount.GrowX()).Spacing(12).Padding(new Insets(18, 0)).Height(56).Background(Theme.Pill);
    }

    /// <summary>A text field with one line. The placeholder is shown while it is empty.</summary>
    public static TextField TextField(string placeholder = "")
    {
        var field = Node.Create<TextField>();
        field.Label.FontSize = field.Placeholder.FontSize = Theme.BodyText;
        field.Label.Color = Theme.Paper;
        field.Placeholder.Color = Theme.MutedPaper.WithAlpha(0.7f);
        field.Padding = new Insets(28, 8);
        if (placeholder != "")
            Translate(field.Placeholder, placeholder);
        field.StateChanged += () => field.Background(field.HasFocus ? Theme.ActiveWell : Theme.Well);
        return field.Height(72).Background(Theme.Well);
    }

    public static Image Icon(string name = "", float size = 56, Color? color = null)
    {
        var image = Node.WithRect("Icon").AddComponent<Image>();
        if (name != "")
            image.Sprite = Icons.Get(name);
        image.Color = color ?? Theme.Gold;
        return image.Size(size, size);
    }

    /// <summary>A swaying lantern, which shows that the game is waiting.</summary>
    public static Rect SwayingLantern(float size)
    {
        var lantern = Icon("asian-lantern", size).Pin(0.5f, 1);
        lantern.Node.AddComponent<SwayingLantern>();
        return Layer(lantern).Size(size, size);
    }

    /// <summary>Shows the translation of the text, also after a change of the language, until the view sets another text.</summary>
    static void Translate(Label label, string source)
    {
        var shown = label.Text;
        label.Node.AddComponent<TranslatedText>().Set(source, text =>
        {
            if (label.Text == shown)
                label.Text = shown = text;
        });
    }
}
