using System.Security.Cryptography;

namespace Lantern.LocalServer;

/// <summary>The sender that a request names. <paramref name="Pass"/> is the secret login number that the device got when it signed in.</summary>
sealed record Caller(long AccountId, long Pass, long RoleId, LanguageType Language = LanguageType.CN) : SecretRecord
{
    public static readonly Caller Nobody = new(0, 0, 0);

    /// <summary>Identifies the device: the hash of its login number. The number itself is as secret as a password and must not be stored.</summary>
    public ByteString Device { get; } = Hash(Pass);

    /// <summary>Reads the sender from a message. Language numbers in messages start at 1.</summary>
    public static Caller Of(CommonData envelope) => new(envelope.AccountId, envelope.Pass, envelope.RoleId, (LanguageType)(envelope.Lang - 1));

    public static ByteString Hash(long secret) => ByteString.CopyFrom(SHA256.HashData(BitConverter.GetBytes(secret)));
}
