/*
 * Pins down the protobuf format that the messages have on the wire, so that a change to a
 * definition which alters the bytes is noticed. One theory compares messages with hexadecimal
 * bytes in both directions, and another checks that fields the client can't interpret survive
 * parsing and writing. The remaining tests guard the message codes and the order of messages in
 * the definition files.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Proto;

namespace Lantern.Tests.Protocol;

public class WireFormatTests
{
    /// <summary>
    /// The -1 is written as a varint of ten bytes, which is why the ring takes 15 bytes (0F) in the
    /// equipment row below.
    /// </summary>
    static readonly ItemData UnidentifiedRing = new() { Id = 9, ItemIndex = 12, ItemParam = -1 };

    /// <summary>Messages with their bytes, and optionally other bytes that must be parsed to the same message.</summary>
    public static TheoryData<IMessage, string, string?> Messages => new()
    {
        { new CommonData(), "", null },
        { new CommonData { DataType = 10001, Data = new Int32Array2Data { Values = { 2 } }.ToByteString(), Platform = 1, VersionCode = 3, Lang = 2 },
            "08914E 12030A0102 2001 2803 4802", "4802 08914E 12030A0102 2803 2001" },
        { new CommonData { DataType = 20000, Data = new ResponseLoginData { AccountId = 7, Pass = 9 }.ToByteString(), AccountId = 7, Version = 300, Pass = 9 },
            "08A09C01 120408071809 1807 30AC02 3809", null },
        { new CommonData { AccountId = -1 }, "18FFFFFFFFFFFFFFFFFF01", null },
        { new CommonResponse { IsOk = true, MsgString = "提示" }, "08011206E68F90E7A4BA", null },
        { new Int32Array2Data { Values = { 2, 3 } }, "0A020203", "0A0102 0803" },
        { new IntArrayData { Int32Values = { 3, 7 }, Int64Values = { 1_000_000 } }, "0A020307 1203C0843D", null },
        { new StringArrayData { Values = { "ab", "" } }, "0A026162 0A00", null },
        { new BigPackage { Version = 5, Index = 1, TotalNum = 2, Data = ByteString.CopyFrom(4) }, "0805 1001 1802 220104", null },
        { new SpawnAreaInfo { SpawnAreaPosition = { -1, 1 } }, "3A020102", "3801 3802" },
        { new BossInfos { GroundPosition = new SInt32_2() }, "1200", null },
        { new RoleEquipmentValue { EquipmentData = new ItemData() }, "1200", null },
        { new RoleEquipmentValue { EquipmentType = 6, EquipmentData = UnidentifiedRing }, "0806 120F 0809 100C 18FFFFFFFFFFFFFFFFFF01", null },
        { new RoleStateData { JobId = 3, Name = "影" }, "1803 5A03E5BDB1", null },
        { new RoleBuyRandomShopItem { ShopIndex = 33, ProductId = "a", Num = 1 }, "1021 1A0161 2001", null },
        { new TItemPrice { SellRewardValues = { new SellRewardValue() }, SpecialSlotRequire = 1 }, "3801 6A00", null },
        { new BuffStateValue { StateType = BuffStateType.SoulStoneAddition }, "082E", null },
    };

    /// <summary>
    /// The rows hold message objects, so they are enumerated when the test runs and not during
    /// discovery.
    /// </summary>
    [Theory]
    [MemberData(nameof(Messages), DisableDiscoveryEnumeration = true)]
    public void Messages_are_serialized_to_the_expected_bytes(IMessage message, string bytes, string? otherBytes)
    {
        // Fields with default values are left out, so an empty message has no bytes, but a nested
        // message that is set is written even if empty, as in 1200. DataType 10001 becomes 08 91
        // 4E: the tag of field 1, then 17 + 78 * 128.
        Assert.Equal(Bytes(bytes), message.ToByteArray());
        // The other bytes hold the fields in another order, or repeated numbers in another
        // packing. 0A0102 0803 has a packed 2 and an unpacked 3, and both belong to the same list.
        Assert.Equal(message, message.Descriptor.Parser.ParseFrom(Bytes(otherBytes ?? bytes)));
    }

    /// <summary>
    /// 78 is the tag of field 15 as a varint, which the envelope doesn't know. 0A announces field 1
    /// with a length, although DataType is a varint, so the bytes are kept as they came.
    /// </summary>
    [Theory]
    [InlineData("7801 0801", "0801 7801")] // Unknown fields move behind the known ones.
    [InlineData("0A0102", "0A0102")] // So do known fields with an unexpected wire type.
    public void Unknown_fields_are_preserved(string received, string sent) =>
        Assert.Equal(Bytes(sent), CommonData.Parser.ParseFrom(Bytes(received)).ToByteArray());

    /// <summary>
    /// Reads all public fields of Messages by reflection, so new messages are included without a
    /// change here. The cast requires each of them to hold a MessageKind. If a code is used twice,
    /// the failure lists it with the names that share it.
    /// </summary>
    [Fact]
    public void No_two_messages_share_a_code() => Assert.Empty(typeof(Lantern.Protocol.Messages).GetFields()
        .Select(static field => (field.Name, ((MessageKind)field.GetValue(null)!).Code))
        .GroupBy(static message => message.Code, static message => message.Name)
        .Where(static names => names.Count() > 1).Select(static names => $"{names.Key}: {string.Join(", ", names)}"));

    /// <summary>
    /// A row holds the file, its minimum number of messages, the index of the first message to
    /// compare and the names expected from there on.
    /// </summary>
    public static TheoryData<FileDescriptor, int, int, string[]> Files => new()
    {
        { ProtoDataReflection.Descriptor, 40, 5, ["SInt32_2", "RequestSpawnArea", "RequestPlayerInfo", "RoleId"] },
        { DefaultDataReflection.Descriptor, 6, 2, ["Int32Array2Data", "Int64Array2Data", "IntArrayData", "StringArrayData"] },
        { GameDataReflection.Descriptor, 229, 131, ["GroupRoleDevoteInfo", "BigPackage", "GuildDungeonData"] },
        { TGameReflection.Descriptor, 81, 30, ["TItemPrice", "TItemProductInfo", "TSuppliesBuffValue"] },
    };

    [Theory]
    [MemberData(nameof(Files), DisableDiscoveryEnumeration = true)]
    public void Files_keep_the_order_of_their_messages(FileDescriptor file, int minCount, int firstIndex, string[] names)
    {
        Assert.Equal("./;proto", file.GetOptions().GoPackage);
        // Only a minimum is required, so messages can be added at the end of a file. One inserted
        // before the compared names shifts them and fails the next check.
        Assert.InRange(file.MessageTypes.Count, minCount, int.MaxValue);
        Assert.Equal(names, file.MessageTypes.Skip(firstIndex).Take(names.Length).Select(message => message.Name));
    }

    /// <summary>
    /// Spaces only separate the fields for the reader. An empty text gives an empty array.
    /// </summary>
    static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
}
