/*
 * Shows the result band in each language with each of three results, and requires after half a
 * second that no image in it reaches beyond the band's right edge.
 */
using System.Numerics;
using Lantern.Game.World;
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.World;

public sealed class ResultBandTests : HeadlessApp
{
    [Theory]
    [InlineData("胜利")]
    [InlineData("战败")]
    [InlineData("时间到")]
    public void Band_has_room_for_the_result_and_both_icons_in_every_language(string result)
    {
        var band = Node.Create<ResultBand>().PinToStage();
        band.Node.SetParent(UiRoot.GetInstance().Stage);
        foreach (var language in Enum.GetValues<LanguageType>())
        {
            LanguageManager.GetInstance().SetLanguageType(language);
            band.Show(isWon: false, Word(result));
            Run(0.5);
            Assert.All(band.Node.Shown<Image>(), icon => Assert.True(RightEdge(icon.Node) <= RightEdge(band.Node), $"{language}"));
        }
    }

    /// <summary>
    /// The node's matrix is applied because the corner is in the node's own coordinates, and the
    /// edges of different nodes are compared.
    /// </summary>
    static float RightEdge(Node node) => Vector2.Transform(node.Rect!.Max, node.World).X;
}
