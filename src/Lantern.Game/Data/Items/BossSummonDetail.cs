/*
 * Names a world boss to summon and how long it lives.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

public sealed class BossSummonDetail
{
    [Short("boss")] public WorldBossTemplate worldBossTemplate = null!;
    public IntValue lifeTime;
}
