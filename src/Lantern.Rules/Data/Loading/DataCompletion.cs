/*
 * Runs once all entries are read and their references resolved, and changes them in place.
 * Complete goes through the lists in a fixed order and derives the missing values itself or
 * through helpers such as GearStats. Circular roads and faulty descriptions go to the report
 * callback, so that one mistake does not hide the next.
 */
namespace Lantern.Rules.Data.Loading;

/// <summary>Completes the loaded data: sets back references and computes values, so that the files state everything only once.</summary>
static class DataCompletion
{
    public static void Complete(DataTemplate data, Action<DataAsset, string> report)
    {
        foreach (var job in data.jobTemplates)
            foreach (var skill in job.skillTemplates.Select(pair => pair.value).Concat(job.shareSkills))
                skill.JobTemplates.Add(job);
        // Distinct keeps a skill that several jobs list from being completed twice. Skills found
        // only in shareSkills are not completed here.
        foreach (var skill in data.jobTemplates.SelectMany(job => job.skillTemplates).Select(pair => pair.value).Distinct())
            AdvanceSteps.Complete(skill);
        foreach (var box in data.storageBoxTemplates)
            box.itemTemplate.storageBoxTemplates.Add(box);
        foreach (var charge in data.skillTemplates.SelectMany(skill => skill.chargeDetails).Concat(data.buffTemplates.SelectMany(buff => buff.chargeDetails)))
            charge.RefreshEffectGroup();
        foreach (var skill in data.skillTemplates)
            SetDescriptionValues(skill, report);
        foreach (var monster in data.monsterTemplates)
            DefaultStats.Complete(monster);
        // maxHp takes the full health, while the MaxHp stat is capped at int.MaxValue.
        foreach (var boss in data.worldBossTemplates)
            boss.maxHp = DefaultStats.Complete(boss);
        foreach (var boss in data.guildHunterBossTemplates.Concat<FighterTemplate>(data.GuildShareBossTemplates))
            DefaultStats.Complete(boss);
        foreach (var node in data.mapNodeTemplates)
            LinkRoad(node, report);
        // The first node of a module keeps it, the others get variants: of three nodes, the second
        // gets variant 1 and the third variant 2.
        foreach (var stageNodes in data.mapNodeTemplates.GroupBy(node => node.mapModuleTemplate).ToList())
            foreach (var (number, node) in stageNodes.Skip(1).Index())
                node.mapModuleTemplate = stageNodes.Key.CreateVariant(number + 1);
        foreach (var random in data.randomStateTemplates)
            GearStats.Complete(random);
        foreach (var piece in data.equipmentTemplates)
            GearStats.Complete(piece);
        SkillBooks.Complete(data);
        SeriesExpansion.Complete(data);
        Rewards.Complete(data);
        // Comes after GearStats, which sets the default price of equipment.
        foreach (var item in data.itemTemplates.Concat(data.equipmentTemplates))
            TradePrices.Complete(item);
    }

    static void SetDescriptionValues(SkillTemplate skill, Action<DataAsset, string> report)
    {
        try
        {
            skill.descriptionValues = DescriptionNumbers.Of(skill);
        }
        catch (FormatException mistake)
        {
            report(skill, mistake.Message);
        }
    }

    /// <summary>
    /// The weight is the number of ancestors: 0 without a parent, 2 for a grandchild. The visited
    /// set ends the walk on a circular road, and the weight then stays as it was.
    /// </summary>
    static void LinkRoad(MapNodeTemplate node, Action<DataAsset, string> report)
    {
        node.rodeNode.parent?.rodeNode.childMapNodeTemplates.Add(node);
        var visited = new HashSet<MapNodeTemplate> { node };
        for (var ancestor = node.rodeNode.parent; ancestor is not null; ancestor = ancestor.rodeNode.parent)
            if (!visited.Add(ancestor))
            {
                report(node, "its road runs in a circle");
                return;
            }
        node.rodeNode.weight = visited.Count - 1;
    }
}
