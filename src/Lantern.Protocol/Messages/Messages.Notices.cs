/*
 * Binds message numbers to the payload types of texts and notices, as static fields that are
 * created once and shared through the partial class Messages.
 */
using Proto;

namespace Lantern.Protocol;

/// <summary>Texts and notices that the server sends to the player.</summary>
public static partial class Messages
{
    /// <summary>
    /// Has two payload types, as PlayerCard does: the first for the client's request, the second
    /// for the server's reply.
    /// </summary>
    public static readonly Message<Int32Array2Data, AnnouncementData> Announcement = new(10002);
    public static readonly Message<StringArrayData> DiscordLink = new(10003);
    public static readonly Message<CommonResponse> ServerText = new(12000);
    public static readonly Message<NoticeData> Notice = new(12001);
    /// <summary>
    /// Inside the angle brackets the name means the payload class from Proto, not this field,
    /// because C# ignores fields when it looks up a type.
    /// </summary>
    public static readonly Message<ForgeNotice> ForgeNotice = new(12002);
    public static readonly Request<StringArrayData> GiftCode = new(12003);
    public static readonly Message<Int32Data> FixedText = new(12004);
    public static readonly Message<ObtainItemNotice> ObtainItemNotice = new(12005);
    public static readonly Message<StringArrayData> FriendOnline = new(12006);
    public static readonly Message<SummonNotice> SummonNotice = new(12007);
    public static readonly Message<ForgeEventNotice> ForgeEventNotice = new(12008);
    public static readonly Message<EnchantNotice> EnchantNotice = new(12009);
    /// <summary>
    /// The numbers go from 12009 to 12011, so they can't be derived from the order of the fields.
    /// </summary>
    public static readonly Message<GachaNotice> GachaNotice = new(12011);
    public static readonly Question<Int32Data> ReviewGift = new(12012);
    public static readonly Message ReviewGiftClaim = new(12013);
    public static readonly Message<KillBossObtainItemNotice> BossLootNotice = new(12014);
    public static readonly Message<GoodBoxNotice> GoodBoxNotice = new(12015);
    public static readonly Message<BoxStolenNotice> BoxStolenNotice = new(12016);
}
