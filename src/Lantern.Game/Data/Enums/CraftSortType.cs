/*
 * Sorts crafting goods into enchanting and material groups; None is the value of an unset field.
 */
namespace Lantern.Game.Data.Enums;

public enum CraftSortType
{
    None,
    EnchantStone,
    EnchantScroll,
    EnchantScrollForge,
    EnchantScrollSkill,
    MaterialBar,
    MaterialLeather,
    MaterialCotton,
    MaterialAdhesive,
    MaterialMain,
}
