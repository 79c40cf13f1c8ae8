using Proto;

namespace Lantern.Rules.Items;

/// <summary>Colour of a player's name, and the gradient it is multiplied with.</summary>
public readonly record struct RedStarNameColor(Color color, Gradient colorGradient);

public sealed partial class ItemUtil
{
    static readonly Gradient plain = new(Color.White, Color.White);
    static readonly Color red = Color.FromHex("F00"), green = Color.FromHex("0F0"), yellow = Color.FromHex("FFEB04"), lightBlue = Color.FromHex("A8CEFF");

    /// <summary>Returns the number of red stars of a role: its forge stars on worn pieces of ancient or higher rarity.</summary>
    public int CountRedStars(RoleEquipmentData worn) => worn.EquipmentValue.Select(static piece => piece.EquipmentData)
        .Sum(piece => DataTemplate.Shipped.equipmentTemplates[piece.ItemIndex] is { rarity: >= Rarity.Ancient } template
            ? Math.Max(0, GetForgeStarNum(template, piece.ItemExtraValue2))
            : 0);

    /// <summary>Returns the colour of a player's name. It changes with every nine red stars, up to 108.</summary>
    public RedStarNameColor GetRedStarNameColor(int redStarNumber, Color defaultColor)
    {
        var (blue, violet, magenta) = (GetRarityColor(Rarity.Rare), GetRarityColor(Rarity.SuperRare), GetRarityColor(Rarity.Legend));
        return (redStarNumber / 9) switch
        {
            < 1 => new(defaultColor, plain),
            1 => new(blue, plain),
            2 => new(violet, plain),
            3 => new(magenta, plain),
            4 => new(GetRarityColor(Rarity.Epic), plain),
            5 => new(Color.White, new(red, Color.White)),
            6 => new(Color.White, new(red, lightBlue)),
            7 => new(Color.White, new(yellow, red)),
            8 => new(Color.White, new(magenta, lightBlue)),
            9 => new(Color.White, new(blue, magenta)),
            10 => new(Color.White, new(green, lightBlue)),
            11 => new(Color.White, new(blue, green)),
            _ => new(Color.White, new(violet, lightBlue, blue, green)),
        };
    }
}
