namespace Lantern.LocalServer.Features;

/// <summary>
/// Reforging rolls the random stats of a piece again. The new ones only apply when the player accepts them. Requests for worn and for
/// carried pieces are handled alike, because the piece may have moved since the request was sent.
/// </summary>
static class Reforging
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.Reforge, GetState);
        routes.On(Messages.ReforgeWorn, GetState);
        foreach (var message in new[] { Messages.ReforgeRoll, Messages.ReforgeRollWorn })
            routes.On(message, static (session, id) => Roll(session, id, withStones: true));
        foreach (var message in new[] { Messages.ReforgeGemRoll, Messages.ReforgeGemRollWorn })
            routes.On(message, static (session, id) => Roll(session, id, withStones: false));
        routes.On(Messages.ReforgeAdoption, Adopt);
        routes.On(Messages.ReforgeAdoptionWorn, Adopt);
        routes.On(Messages.ReforgeBinding, Bind);
        routes.On(Messages.ReforgeBindingWorn, Bind);
    }

    static EquipmentResetData GetState(Session session, Int64Data id) => StateOf(session, session.GetPiece(id.Value));

    /// <summary>Rolls new stats. They replace any that the player hasn't accepted yet. Gems pay for missing stones.</summary>
    static void Roll(Session session, Int64Data id, bool withStones)
    {
        var piece = session.GetPiece(id.Value);
        var template = Pieces.TemplateOf(session, piece);
        if (!ItemUtil.CanReforge(template, piece.ItemParam, piece.IsBroken))
            throw new Refusal("无法重铸");
        var cost = ItemUtil.GetReforgeCost(template, piece.IsBinding);
        var stones = withStones ? Math.Min(cost, session.Count(ItemUtil.ReforgeStone)) : 0;
        session.Pay(ItemUtil.ReforgeStone, stones);
        session.Pay(Money.Gems, (cost - stones) * ItemUtil.GemsPerReforgeStone);
        session.Get<ReforgeRolls>().Waiting[piece.Id] = PieceRolls.Roll(session.Random, template);
        SendState(session, piece);
    }

    /// <summary>Applies the stats that were rolled last. A repeated request changes nothing.</summary>
    static void Adopt(Session session, Int64Data id)
    {
        var piece = session.GetPiece(id.Value);
        if (session.Get<ReforgeRolls>().Waiting.Remove(piece.Id, out var rolls)
            && ItemUtil.CanReforge(Pieces.TemplateOf(session, piece), piece.ItemParam, false))
            piece.ItemParam = rolls;
        SendState(session, piece);
    }

    static void Bind(Session session, Int64Data id)
    {
        var piece = session.GetPiece(id.Value);
        piece.IsBinding = true;
        SendState(session, piece);
    }

    static void SendState(Session session, ItemData piece) =>
        session.Send(session.Bag(ItemType.Equipment).Contains(piece) ? Messages.Reforge : Messages.ReforgeWorn, StateOf(session, piece));

    static EquipmentResetData StateOf(Session session, ItemData piece) => new()
    {
        EquipmentData = piece,
        EquipmentId = piece.Id,
        Param = session.Get<ReforgeRolls>().Waiting.GetValueOrDefault(piece.Id),
    };

    /// <summary>Stats that the player hasn't accepted yet, packed into a number, by the id of the piece.</summary>
    sealed class ReforgeRolls
    {
        public Dictionary<long, int> Waiting = [];
    }
}
