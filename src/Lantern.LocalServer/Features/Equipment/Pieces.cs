/*
 * Handles requests that move a piece between the bag and the role's worn list or change the piece
 * itself. A piece's ItemParam carries its identification state: Wear refuses a negative value,
 * Identify replaces it with a roll, and Seal sets it back. TemplateOf supplies the static data for
 * these checks, here and in the enchanting and forging code.
 */
namespace Lantern.LocalServer.Features;

/// <summary>Wearing and identifying equipment, sealing it (which makes it unidentified again), and turning a piece into a better one.</summary>
static class Pieces
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.EquipmentWear, Wear);
        routes.On(Messages.EquipmentTakenOff, TakeOff);
        // Each request flips the lock. Seal passes this flag to ItemUtil.CanSeal.
        routes.On(Messages.WornEquipmentLock, (session, id) =>
        {
            var piece = session.GetPiece(id.Value);
            piece.IsLocked = !piece.IsLocked;
        });
        routes.On(Messages.EquipmentIdentification, Identify);
        routes.On(Messages.EquipmentSealing, Seal);
        routes.On(Messages.EquipmentTransfer, Transform);
    }

    /// <summary>
    /// Refuses an unknown item index, so callers never receive null.
    /// </summary>
    public static EquipmentTemplate TemplateOf(Session session, ItemData piece) => session.Data.equipmentTemplates[piece.ItemIndex]
        ?? throw new Refusal("道具不存在");

    /// <summary>Puts on a piece from the bag. The piece worn in that slot goes into the bag.</summary>
    static void Wear(Session session, ItemData request)
    {
        var piece = session.Take(request.Id, ItemType.Equipment);
        var template = TemplateOf(session, piece);
        if (piece.ItemParam < 0)
            throw new Refusal("尚未鉴定");
        if (session.Role.StateData.Level < template.level.Value)
            throw new Refusal("等级不足");
        var all = session.Role.RoleEquipmentData.EquipmentValue;
        // ToList copies the matches first, because removing from the list while enumerating it
        // would throw.
        foreach (var old in all.Where(worn => worn.EquipmentType == (int)template.equipmentType).ToList())
        {
            all.Remove(old);
            session.Give(old.EquipmentData);
        }
        // Wearing can bind a piece but never unbinds it: a piece that is already bound stays so
        // even if useBound is false.
        piece.IsBinding |= template.useBound;
        NewRole.Wear(session, piece);
    }

    static void TakeOff(Session session, Int64Data id)
    {
        var all = session.Role.RoleEquipmentData.EquipmentValue;
        // Searches only the worn pieces, so an id that isn't among them is refused.
        var worn = all.FirstOrDefault(worn => worn.EquipmentData.Id == id.Value) ?? throw new Refusal("道具不存在");
        all.Remove(worn);
        session.Give(worn.EquipmentData);
    }

    /// <summary>Rolls the piece's stats. A repeated request keeps the first roll.</summary>
    static void Identify(Session session, Int64Data id)
    {
        var piece = session.GetPiece(id.Value);
        if (piece.ItemParam >= 0 || piece.IsBroken)
            return;
        piece.ItemParam = PieceRolls.Roll(session.Random, TemplateOf(session, piece));
        piece.IsBinding = true;
    }

    /// <summary>
    /// A piece that is already unidentified is left alone, so a repeated request costs nothing.
    /// </summary>
    static void Seal(Session session, Int64Data id)
    {
        var piece = session.GetItem(id.Value, ItemType.Equipment);
        var template = TemplateOf(session, piece);
        if (piece.ItemParam < 0)
            return;
        if (!ItemUtil.CanSeal(template, piece.ItemParam, piece.IsBroken, piece.IsLocked))
            throw new Refusal("无法封印");
        // Only a bound piece costs money to seal, and sealing removes that binding. Identify binds
        // the piece again.
        if (piece.IsBinding)
        {
            var (money, cost) = ItemUtil.GetInstance().GetSealCost(template);
            session.Pay(money == ObtainType.Gem ? Money.Gems : Money.SoulStones, cost);
        }
        piece.ItemParam = EquipmentTemplate.Unidentified;
        piece.IsBinding = false;
    }

    /// <summary>Turns a piece into one of the better pieces that its template lists.</summary>
    static void Transform(Session session, IntArrayData request)
    {
        var piece = session.GetItem(request.Int64Values.ElementAtOrDefault(0), ItemType.Equipment);
        var template = TemplateOf(session, piece);
        // Int64Values holds the piece's id and Int32Values the index of the wanted template. A
        // missing number counts as 0, and a target that isn't listed is refused before anything is
        // paid.
        var change = template.equipmentTransferCostList
            .Find(change => change.targetEquipmentTemplate.index.Value == request.Int32Values.ElementAtOrDefault(0)) ?? throw new Refusal(404);
        foreach (var cost in change.costItems)
            session.Pay(cost.key, cost.value.Value);
        ItemUtil.ChangeKind(piece, template, change.targetEquipmentTemplate);
    }
}
