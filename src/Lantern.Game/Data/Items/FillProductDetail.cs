/*
 * Sets for one item whether it is filled, its threshold, its stack number and upload.
 */
namespace Lantern.Game.Data.Items;

public sealed class FillProductDetail
{
    public bool enabled;
    public string sprite = "";
    public ItemTemplate itemTemplate = null!;
    public IntValue threshold;
    public IntValue stackNum;
    public bool upload;
}
