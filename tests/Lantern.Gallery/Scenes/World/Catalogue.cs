/*
 * Lays out game data as a scrolling grid of two columns. A subclass passes a title and one
 * selector per kind of entry. Build runs the selectors on the shipped data, in the order given,
 * and turns each result into a card through Entry.
 */
using Lantern.Game.Items;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.Skills;
using Lantern.Rules.Data.World;

namespace Lantern.Gallery.Scenes.World;

/// <summary>Base class of scenes that list entries of the game data, each with icon, name and description.</summary>
public abstract class Catalogue(string title, params Func<DataTemplate, IEnumerable<IndexTemplate>>[] kinds) : GalleryScene
{
    const float EntryHeight = 116;

    public override bool FollowsLanguage => false;

    public override void Build(Node canvas) => canvas.Add(Page(title,
        Scroll(Grid(2, EntryHeight, [.. kinds.SelectMany(kind => kind(DataTemplate.Shipped)).Select(Entry)]))));

    static Node Entry(IndexTemplate entry)
    {
        var name = Text("", 24, NameColor(entry)).Bold().OneLine(16);
        var description = Muted("", 18);
        name.Text = entry.GetName();
        description.Text = Description(entry);
        // A sprite colour with zero alpha counts as not set, and the icon then takes the colour of
        // the name.
        return Row(Icon(entry.sprite, 72, entry.spriteColor.A > 0 ? entry.spriteColor : NameColor(entry)), Column(name, description).Spacing(2).GrowX())
            .Padding(10).Background(Theme.Card).Node;
    }

    /// <summary>
    /// For items only the last line of the text is kept. A text without line breaks is returned
    /// whole.
    /// </summary>
    static string Description(IndexTemplate entry) => entry switch
    {
        SkillTemplate skill => skill.GetDesc(1),
        ItemTemplate item => item.GetDescString().Split('\n')[^1],
        _ => entry.GetGlobalDesc(),
    };

    static Color NameColor(IndexTemplate entry) => entry switch
    {
        ItemTemplate item => ItemUtil.GetInstance().GetRarityColor(item),
        SkillTemplate skill => ItemUtil.GetInstance().GetRarityColor(skill.rarity),
        MonsterTemplate monster => ItemUtil.GetInstance().GetRarityColor(monster.rarity),
        _ => Theme.Gold,
    };
}
