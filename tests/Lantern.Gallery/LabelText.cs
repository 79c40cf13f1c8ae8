namespace Lantern.Gallery;

static class LabelText
{
    /// <summary>Sets a text without translating it, such as the name of a player.</summary>
    public static Label WithText(this Label label, string text)
    {
        label.Text = text;
        return label;
    }
}
