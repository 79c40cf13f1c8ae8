namespace Lantern.Gallery;

static class LabelText
{
    /// <summary>Shows a text as it is, such as a name that a player has chosen.</summary>
    public static Label Say(this Label label, string text)
    {
        label.Text = text;
        return label;
    }
}
