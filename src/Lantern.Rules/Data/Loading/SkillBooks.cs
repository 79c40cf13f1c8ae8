namespace Lantern.Rules.Data.Loading;

/// <summary>
/// Creates a book for the first level of each job skill and adds it to the job's shop. Skips skills whose book is written in the data
/// files.
/// </summary>
static class SkillBooks
{
    /// <summary>Added to a skill's index to get the index of its book. Higher than the index of any other item.</summary>
    const int IndexOffset = 100_000;

    const int HighestPrice = 600;

    public static void Complete(DataTemplate data)
    {
        var taughtSkills = data.itemTemplates.Select(TaughtSkill).Where(taught => taught?.skillLevel == 1).Select(taught => taught!.skillTemplate).ToHashSet();
        foreach (var job in data.jobTemplates)
            foreach (var skill in job.skillTemplates.Select(entry => entry.value))
                if (taughtSkills.Add(skill))
                    Add(data, job, skill);
    }

    static SkillUnlockDetail? TaughtSkill(ItemTemplate item) => item.suppliesDetail.skillUnlockDetails.FirstOrDefault();

    /// <summary>Adds the book of a skill. It never costs more than learning the skill without a book.</summary>
    static void Add(DataTemplate data, JobTemplate job, SkillTemplate skill)
    {
        var price = Math.Min(HighestPrice, skill.GetLearnCost(0));
        var book = new ItemTemplate
        {
            name = $"{skill.name}秘籍", // Not translated.
            index = IndexOffset + skill.index,
            sprite = job.skillBookIcon,
            spriteColor = job.spriteColor,
            itemType = ItemType.Supplies,
            itemSortType = ItemSortType.Special,
            itemOrigin = ItemOrigin.Skill,
            rarity = skill.rarity,
            maxStack = 99,
            price = price / 2,
            suppliesDetail = new() { skillUnlockDetails = [new() { skillTemplate = skill }] },
        };
        data.itemTemplates.Add(book);
        // The shop may already sell more expensive books from the data files.
        if (job.shopTemplate?.shopItemDetails is { } offers)
            offers.Insert(offers.FindLastIndex(offer => offer.price.Value <= price) + 1, new() { itemTemplate = book, price = price });
    }
}
