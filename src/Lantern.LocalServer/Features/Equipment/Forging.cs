namespace Lantern.LocalServer.Features;

/// <summary>
/// Forging improves a piece or breaks it, and a repair makes it whole again. Repairs of a bound piece also give it forge experience. Forging
/// uses stones from the bag only, not from storage boxes. Requests for worn and for carried pieces are handled alike, because the piece may
/// have moved since the request was sent.
/// </summary>
static class Forging
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.ForgeState, static (session, id) => session.GetPiece(id.Value));
        routes.On(Messages.ForgeStateWorn, static (session, id) => new RoleEquipmentValue { EquipmentData = session.GetPiece(id.Value) });
        routes.On(Messages.Forge, Forge);
        routes.On(Messages.ForgeWorn, Forge);
        foreach (var message in new[] { Messages.Repair, Messages.RepairWorn })
            routes.On(message, static (session, request) => Repair(session, request, withStones: false));
        foreach (var message in new[] { Messages.StoneRepair, Messages.StoneRepairWorn })
            routes.On(message, static (session, request) => Repair(session, request, withStones: true));
        routes.On(Messages.FullRepair, RepairFully);
        routes.On(Messages.FullRepairWorn, RepairFully);
        routes.On(Messages.ForgeExpTransfer, SwapExp);
        routes.On(Messages.ForgeExpTransferWorn, SwapExp);
    }

    public static void Forge(Session session, ForgeV2 request)
    {
        var sentPiece = request.ItemData ?? throw new Refusal(400);
        var piece = session.GetPiece(sentPiece.Id);
        var template = Pieces.TemplateOf(session, piece);
        // The client sent this request before it knew the result of the previous one, so it is a repetition.
        if ((sentPiece.ItemExtraValue, sentPiece.IsBroken) != (piece.ItemExtraValue, piece.IsBroken))
            return;
        if (!ItemUtil.CanForge(template, piece))
            throw new Refusal("不可强化");
        if (request.ForgeType == (int)ForgeType.Safe)
            ForgeSafely(session, piece, template);
        else
            ForgeOnce(session, piece, template, request.ForgeType == (int)ForgeType.StepWithLuckScroll);
        piece.ItemExtraValue2 = Math.Max(piece.ItemExtraValue, piece.ItemExtraValue2);
        var anvil = session.Get<Anvil>();
        // A piece that breaks keeps its level.
        Notices.AnnounceForging(session, piece, piece.IsBroken ? piece.ItemExtraValue + 1 : piece.ItemExtraValue, isFirst: !anvil.IsKnown);
        anvil.IsKnown = true;
    }

    static void ForgeSafely(Session session, ItemData piece, EquipmentTemplate template)
    {
        var (stone, stonesPerStep) = (ItemUtil.FindForgeStone(template)!, ItemUtil.forgeNumber[(int)template.equipmentType]);
        var steps = Math.Min(ItemUtil.safeForgeLevels[(int)template.equipmentType] - piece.ItemExtraValue,
            Math.Max(1, session.Count(stone, withBoxes: false) / stonesPerStep));
        if (steps < 1)
            throw new Refusal("不可强化");
        session.Pay(stone, steps * stonesPerStep, withBoxes: false);
        piece.ItemExtraValue += steps;
    }

    static void ForgeOnce(Session session, ItemData piece, EquipmentTemplate template, bool isLucky)
    {
        var chance = ItemUtil.GetForgeChance(template.equipmentType, piece.ItemExtraValue, isLucky, ServerEvents.HasForgeEvent(session));
        session.Pay(ItemUtil.FindForgeStone(template)!, ItemUtil.forgeNumber[(int)template.equipmentType], withBoxes: false);
        if (isLucky)
            session.Pay(ItemUtil.FindLuckScroll(template) ?? throw new Refusal("材料不足"), 1);
        if (chance >= 1 || !session.Get<Anvil>().IsKnown || session.Random.Value < chance)
            piece.ItemExtraValue++;
        else
            piece.IsBroken = true;
    }

    static void Repair(Session session, Int64Array2Data request, bool withStones)
    {
        if (FindBroken(session, request) is not { } piece)
            return;
        var template = Pieces.TemplateOf(session, piece);
        var material = request.Values.ElementAtOrDefault(1) is > 0 and var id ? session.Take(id, ItemType.Equipment) : null;
        if (material is not null && !ItemUtil.CanRepairWith(piece, material))
            throw new Refusal("不可修复");
        var price = ItemUtil.GetInstance().GetRepairCost(template, 0, material is not null);
        if (withStones)
            session.Pay(ItemUtil.RepairStone, checked((int)price));
        else
            session.Pay(Money.Gems, price);
        Restore(piece, template, 0, withStones ? ItemUtil.GetStoneRepairExp(price) : price);
    }

    static void RepairFully(Session session, Int64Array2Data request)
    {
        if (FindBroken(session, request) is not { } piece)
            return;
        var (template, level) = (Pieces.TemplateOf(session, piece), request.Values.ElementAtOrDefault(1));
        if (level < 1 || level > ItemUtil.GetInstance().GetForgeStarNum(template, piece.ItemExtraValue2))
            throw new Refusal("不可修复");
        var price = ItemUtil.GetInstance().GetRepairCost(template, (int)level, false);
        session.Pay(Money.Gems, price);
        Restore(piece, template, (int)level, price);
    }

    /// <summary>Returns null if the piece isn't broken, so that a repeated request costs nothing.</summary>
    static ItemData? FindBroken(Session session, Int64Array2Data request)
    {
        var piece = session.GetPiece(request.Values.ElementAtOrDefault(0));
        if (piece.IsBroken && Pieces.TemplateOf(session, piece).cantRepair)
            throw new Refusal("不可修复");
        return piece.IsBroken ? piece : null;
    }

    /// <param name="level">The forge level after the repair, counted from the safe level. A bound piece can get a higher one.</param>
    static void Restore(ItemData piece, EquipmentTemplate template, int level, long experience)
    {
        piece.IsBroken = false;
        piece.ForgeExp += piece.IsBinding ? experience : 0;
        piece.ItemExtraValue = ItemUtil.GetInstance().GetRepairedLevel(template, piece.IsBinding, level, piece.ForgeExp);
        piece.ItemExtraValue2 = Math.Max(piece.ItemExtraValue, piece.ItemExtraValue2);
    }

    /// <summary>Exchanges the forge experience of two pieces.</summary>
    static void SwapExp(Session session, Int64Array2Data request)
    {
        var (one, other) = (session.GetPiece(request.Values.ElementAtOrDefault(0)), session.GetItem(request.Values.ElementAtOrDefault(1), ItemType.Equipment));
        var (template, otherTemplate) = (Pieces.TemplateOf(session, one), Pieces.TemplateOf(session, other));
        if (!(one.IsBinding || template.cantTrade) || template.defaultForgeLevel.Value > 0 || !ItemUtil.CanTransferForgeExp(one, otherTemplate, other))
            throw new Refusal("无法转移");
        session.Pay(Money.Gems, ItemUtil.GetForgeExpTransferCost(one.ForgeExp, other.ForgeExp));
        var experience = one.ForgeExp;
        ItemUtil.GetInstance().SetForgeExp(template, one, other.ForgeExp);
        ItemUtil.GetInstance().SetForgeExp(otherTemplate, other, experience);
    }

    /// <summary>Whether the role has forged before. The first attempt always succeeds, so that nobody begins with a broken piece.</summary>
    sealed class Anvil
    {
        public bool IsKnown;
    }
}
