using Lantern.Game.Net;

namespace Lantern.LocalServer;

/// <summary>Who a request says it comes from. The login number proves it.</summary>
sealed record Caller(long AccountId, long Pass, long RoleId) : SecretRecord
{
    public static readonly Caller Nobody = new(0, 0, 0);
}
