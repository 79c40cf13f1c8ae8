namespace Lantern.Game.Combat;

/// <summary>The side that a fighter is on.</summary>
public enum CombatTag
{
    None,
    PlayerHero,
    Mob,
    EnemyHero,
    PlayerBattlePet,
    EnemyHeroBattlePet,
}
