using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>Plays out hits and heals: one entry every 0.05 s, the first at once. An entry's number rises, then its action runs.</summary>
public sealed class DamageBubbleManager : Singleton<DamageBubbleManager>
{
    /// <summary>The entries are copied: the caller may reuse its list inside the first action already.</summary>
    public void CreateDamageBubble(
        CombatMod user, CombatMod target, GFXDetail? gfxDetail, ReadOnlySpan<HitEntry> entries, Vector2 position, HitAction? action) =>
        throw new NotImplementedException();
}
