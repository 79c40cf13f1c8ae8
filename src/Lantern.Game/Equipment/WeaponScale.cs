/*
 * Fills three labels, which Build places behind icons, with an item's damage scales, or
 * deactivates the whole row.
 */
namespace Lantern.Game.Equipment;

/// <summary>Shows how much of the hero's melee, ranged and magic attack a weapon uses, in percent. Hidden for other items.</summary>
sealed class WeaponScale : Component
{
    Label txMelee = null!;
    Label txRange = null!;
    Label txMagic = null!;

    public void Show(ItemTemplate item)
    {
        var piece = item as EquipmentTemplate;
        // Null and items that aren't equipment fail the pattern, so their scales are never read.
        // Scales of 0, 0 and 120 show the row; three zeros hide it.
        Node.Active = piece is { equipmentType: EquipmentType.MainHands or EquipmentType.SubHands }
            && (piece.meleeDamageScale.Value, piece.rangeDamageScale.Value, piece.magicDamageScale.Value) != (0, 0, 0);
        if (!Node.Active)
            return;
        // The pattern has matched here, so piece isn't null. A single 0 still appears, as 0%,
        // while -20 gives -20% in Cinnabar.
        foreach (var (text, name, scale) in (ReadOnlySpan<(Label, string, int)>)[(txMelee, "近战", piece!.meleeDamageScale.Value),
            (txRange, "远程", piece.rangeDamageScale.Value), (txMagic, "魔法", piece.magicDamageScale.Value)])
            (text.Text, text.Color) = ($"{Word(name)} {scale}%", scale < 0 ? Theme.Cinnabar : Theme.MutedPaper);
    }

    protected override Node Build() => Row(
        Row(Icon("crossed-swords", 30, Theme.MutedPaper), txMelee = Muted().OneLine()).GrowX(),
        Row(Icon("high-shot", 30, Theme.MutedPaper), txRange = Muted().OneLine()).GrowX(),
        Row(Icon("wizard-staff", 30, Theme.MutedPaper), txMagic = Muted().OneLine()).GrowX()).Padding(new Insets(12, 0));
}
