namespace Lantern.LocalServer.Features;

/// <summary>
/// Enchanting. It gives a piece experience at once, and new skills that only apply when the player accepts them. Requests for worn and for
/// carried pieces are handled alike, because the piece may have moved since the request was sent.
/// </summary>
static class Enchants
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.Enchant, GetState);
        routes.On(Messages.EnchantWorn, GetState);
        routes.On(Messages.EnchantRoll, Roll);
        routes.On(Messages.EnchantRollWorn, Roll);
        routes.On(Messages.EnchantAdoption, Adopt);
        routes.On(Messages.EnchantAdoptionWorn, Adopt);
        routes.On(Messages.EnchantBinding, Bind);
        routes.On(Messages.EnchantBindingWorn, Bind);
        routes.On(Messages.EnchantInheritance, Inherit);
        routes.On(Messages.EnchantInheritanceWorn, Inherit);
        routes.On(Messages.EnchantRemoval, Clear);
        routes.On(Messages.EnchantRemovalWorn, Clear);
    }

    static EquipmentEnchantData GetState(Session session, Int64Data id) => StateOf(session, session.GetPiece(id.Value));

    /// <summary>Rolls new skills. They replace any that the player hasn't accepted yet.</summary>
    static EquipmentEnchantData Roll(Session session, Int64Array2Data request)
    {
        var piece = session.GetPiece(request.Values.ElementAtOrDefault(0));
        var template = Pieces.TemplateOf(session, piece);
        var enchant = session.Data.enchantTemplates[(int)request.Values.ElementAtOrDefault(1)];
        if (enchant is null || !ItemUtil.SuitsSlot(enchant, template.equipmentType) || !ItemUtil.CanEnchant(template, piece.ItemParam, piece.IsBroken))
            throw new Refusal("无法附魔");
        session.Pay(enchant.costIemTemplate, ItemUtil.GetEnchantCost(template, piece.IsBinding));
        session.Get<EnchantRolls>().Waiting[piece.Id] = ItemUtil.PackSkills(RollSkills(session.Random, enchant, template));
        piece.EnchantExp += ItemUtil.GetEnchantGain(enchant, template, piece.IsBinding);
        return StateOf(session, piece);
    }

    /// <summary>Returns a random skill for each slot, none twice. Each is a number: skill index * 10 + level.</summary>
    public static IEnumerable<int> RollSkills(RandomSource random, EnchantTemplate enchant, EquipmentTemplate piece)
    {
        var (slots, _) = ItemUtil.GetEnchantSlots(piece.rarity);
        var levels = ItemUtil.GetEnchantLevels(enchant, piece.rarity);
        var skills = ItemUtil.GetEnchantItems(enchant, piece.equipmentType).Select(static item => item.skillTemplate).ToList();
        for (var slot = 0; slot < slots && skills.Count > 0; slot++)
        {
            var skill = skills[random.Range(0, skills.Count)];
            skills.Remove(skill);
            yield return skill.index.Value * 10 + PieceRolls.Pick(random, levels, static level => level.Weight).Level;
        }
    }

    /// <summary>Applies the skills that were rolled last. A repeated request changes nothing.</summary>
    static void Adopt(Session session, Int64Data id)
    {
        var piece = session.GetPiece(id.Value);
        if (session.Get<EnchantRolls>().Waiting.Remove(piece.Id, out var skills))
        {
            piece.ItemExtraValue3 = skills; // The enchanted skills.
            Notices.AnnounceEnchanting(session, piece);
        }
        SendState(session, piece);
    }

    static void Bind(Session session, Int64Data id)
    {
        var piece = session.GetPiece(id.Value);
        piece.IsBinding = true;
        SendState(session, piece);
    }

    /// <summary>
    /// Uses up another piece and moves its enchantment to this one. The number and level of the skills are limited by this piece's rarity. If the
    /// other piece has no skills, this piece keeps its own.
    /// </summary>
    static void Inherit(Session session, Int64Array2Data request)
    {
        var piece = session.GetPiece(request.Values.ElementAtOrDefault(1));
        var material = session.Take(request.Values.ElementAtOrDefault(0), ItemType.Equipment);
        var template = Pieces.TemplateOf(session, piece);
        if (!(piece.IsBinding || template.cantTrade) || !ItemUtil.CanInherit(template, piece, Pieces.TemplateOf(session, material), material))
            throw new Refusal("无法继承");
        session.Pay(Money.Gems, ItemUtil.GetInstance().GetInheritCost(material.EnchantExp, material.ItemExtraValue3));
        piece.EnchantExp += Math.Min(material.EnchantExp, ItemUtil.MaxInheritedExp);
        var (slots, highestLevel) = ItemUtil.GetEnchantSlots(template.rarity);
        var skills = ItemUtil.GetInstance().LongValue2SkillValue(material.ItemExtraValue3).Where(static value => value > 0).Take(slots).ToList();
        if (skills.Count > 0)
            piece.ItemExtraValue3 = ItemUtil.PackSkills(skills.Select(value => value / 10 * 10 + Math.Min(value % 10, highestLevel)));
    }

    static void Clear(Session session, Int64Data id)
    {
        var piece = session.GetPiece(id.Value);
        session.Get<EnchantRolls>().Waiting.Remove(piece.Id);
        piece.ItemExtraValue3 = piece.EnchantExp = 0;
    }

    static void SendState(Session session, ItemData piece) =>
        session.Send(session.Bag(ItemType.Equipment).Contains(piece) ? Messages.Enchant : Messages.EnchantWorn, StateOf(session, piece));

    static EquipmentEnchantData StateOf(Session session, ItemData piece) => new()
    {
        EquipmentData = piece,
        EquipmentId = piece.Id,
        EnchantExp = piece.EnchantExp,
        NewItemExtraValue = session.Get<EnchantRolls>().Waiting.GetValueOrDefault(piece.Id),
    };

    /// <summary>Skills that the player hasn't accepted yet, packed into a number, by the id of the piece.</summary>
    sealed class EnchantRolls
    {
        public Dictionary<long, long> Waiting = [];
    }
}
