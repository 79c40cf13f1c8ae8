namespace Lantern.Game.Combat;

/// <summary>The side that a fighter is on, and whether it is a hero, a monster or a pet.</summary>
public enum CombatTag
{
    None,
    PlayerHero,
    Mob,
    EnemyHero,
    PlayerBattlePet,
    EnemyHeroBattlePet,
}
