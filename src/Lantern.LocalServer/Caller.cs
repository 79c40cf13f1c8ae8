using System.Security.Cryptography;

namespace Lantern.LocalServer;

/// <summary>Who a request says it comes from. The login number proves it.</summary>
sealed record Caller(long AccountId, long Pass, long RoleId, LanguageType Language = LanguageType.CN) : SecretRecord
{
    public static readonly Caller Nobody = new(0, 0, 0);

    /// <summary>Names the device. Login numbers are as good as passwords, so they aren't kept.</summary>
    public ByteString Device { get; } = Hash(Pass);

    /// <summary>The client counts the languages from 1.</summary>
    public static Caller Of(CommonData envelope) => new(envelope.AccountId, envelope.Pass, envelope.RoleId, (LanguageType)(envelope.Lang - 1));

    public static ByteString Hash(long secret) => ByteString.CopyFrom(SHA256.HashData(BitConverter.GetBytes(secret)));
}
