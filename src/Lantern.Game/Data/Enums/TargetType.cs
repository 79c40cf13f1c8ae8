namespace Lantern.Game.Data.Enums;

/// <summary>A place in the array of fighters that a charge or a buff hands to what it sets off.</summary>
public enum TargetType
{
    Own,
    Target,
    TriggerCombat,
    Creator,
    None,
    ChooseTarget,
}
