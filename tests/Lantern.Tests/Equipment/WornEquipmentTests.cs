/*
 * Feeds server messages straight into the client's handlers and checks which pieces
 * RoleEquipmentManager then holds. No server takes part: the constructor starts the game with a
 * server start that never completes, and FromServer passes on the messages that a test builds with
 * Piece.
 */
using Google.Protobuf;
using Lantern.Game.Equipment;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Proto;

namespace Lantern.Tests.Equipment;

/// <summary>Tests how the client handles messages about worn equipment, in any order and with missing data.</summary>
public sealed class WornEquipmentTests : HeadlessApp
{
    static readonly int sword = DataTemplate.Shipped.equipmentTemplates.First(static piece => piece.name == "赤霄剑").index.Value;

    static RoleEquipmentManager Worn => RoleEquipmentManager.GetInstance();

    public WornEquipmentTests()
    {
        // This task never completes, so whatever awaits it goes no further.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
    }

    [Fact]
    public void Worn_equipment_is_updated_by_server_messages()
    {
        // Updating and taking off a piece that isn't known yet must do no harm.
        FromServer(Messages.EquipmentUpdated, Piece(1, 2));
        FromServer(Messages.EquipmentTakenOff, new Int64Data { Value = 1 });
        FromServer(Messages.EquipmentAdded, Piece(1, 1));
        // The same id again replaces the piece. The message after it has no EquipmentData and must
        // change nothing, so one piece remains.
        FromServer(Messages.EquipmentAdded, Piece(1, 2));
        FromServer(Messages.EquipmentUpdated, new RoleEquipmentValue());
        FromServer(Messages.EquipmentUpdated, Piece(1, 3));
        Assert.Equal((1, 3), (Worn.GetRoleEquipmentData().Count, Worn.Find(EquipmentType.MainHands)!.ItemExtraValue2));
        Assert.Null(Worn.Find(EquipmentType.Hat));

        // The full list replaces what was there: piece 1 is gone although no message took it off.
        FromServer(Messages.WornEquipment, new RoleEquipmentData { EquipmentValue = { Piece(5, 0), Piece(6, 0) } });
        FromServer(Messages.EquipmentTakenOff, new Int64Data { Value = 5 });
        Assert.Equal([6L], Worn.GetRoleEquipmentData().Select(static piece => piece.Id));
        // A role without equipment data empties the list.
        FromServer(Messages.WholeRole, new RoleData());
        Assert.Empty(Worn.GetRoleEquipmentData());
    }

    static void FromServer<T>(IServerMessage<T> message, T payload) where T : IMessage<T> => Receive(message, payload);

    static RoleEquipmentValue Piece(long id, int forgeLevel) =>
        new() { EquipmentData = new ItemData { Id = id, ItemIndex = sword, ItemExtraValue2 = forgeLevel } };
}
