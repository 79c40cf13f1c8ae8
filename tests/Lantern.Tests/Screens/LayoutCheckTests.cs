/*
 * Feeds small layouts to the layout check and compares the faults it reports. Show puts one node
 * alone on the canvas, so a reported fault can only come from that node.
 */
using Lantern.Gallery;

namespace Lantern.Tests.Screens;

public class LayoutCheckTests : HeadlessApp
{
    [Fact]
    public void Layout_check_finds_cut_texts_overlaps_and_overflow()
    {
        Show(Text("一二三四五六七八").OneLine().Width(60).Pin(0.5f, 0.5f), "'一二三四五六七八' is cut");
        // The second button starts 150 to the right of the first, which is 200 wide, so they
        // overlap by 50.
        Show(Layer(Button("上", Nothing).Size(200, 90).Pin(0, 0), Button("下", Nothing).Size(200, 90).Pin(0, 0, 150)).Stretch(), "'下' lies on '上'");
        Show(Layer(Text("0/316").Pin(0.5f, 0.5f), Text("9s").Pin(0.5f, 0.5f)).Stretch(), "'9s' lies on '0/316'");
        Show(Window("窗", Layer(Button("右", Nothing).Size(200, 90).Pin(1, 0.5f, 150)).Height(100)).Node, "'右' sticks out");
        Show(Text("出了门").Pin(1, 1, 40), "'出了门' sticks out");
    }

    [Fact]
    public void Layout_check_accepts_covered_and_scrolled_content()
    {
        Show(Layer(Button("后", Nothing).Size(200, 90).Pin(0.5f, 0.5f), Window("窗", Row(Button("前", Nothing)))).Stretch(), null);
        // The same two centred texts would overlap, but the background of the upper layer hides
        // the lower text.
        Show(Layer(Text("后").Pin(0.5f, 0.5f), Layer(Text("前").Pin(0.5f, 0.5f)).Size(90, 90).Background(Theme.Card).Pin(0.5f, 0.5f)).Stretch(), null);
        // Forty buttons are far higher than the 500 of the scroll view, which is no fault inside
        // one.
        Show(Layer(Scroll(Column([.. Enumerable.Range(0, 40).Select(static _ => (Node)Button("行", Nothing))])).Size(400, 500).Pin(0.5f, 0.5f)).Stretch(), null);
    }

    static void Nothing()
    {
    }

    /// <summary>Shows a node alone and checks that it has exactly this fault, or none if <paramref name="fault"/> is null.</summary>
    void Show(Node shown, string? fault)
    {
        var canvas = UiRoot.GetInstance().Canvas.Node;
        shown.SetParent(UiRoot.GetInstance().Panels);
        Frame();
        var faults = LayoutCheck.FaultsOf(canvas);
        // Destroyed before the checks, so that the next call starts with an empty canvas.
        shown.Destroy();
        if (fault is null)
            Assert.Empty(faults);
        else
            Assert.Contains(fault, Assert.Single(faults));
    }
}
