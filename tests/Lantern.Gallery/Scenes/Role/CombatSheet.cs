using Lantern.Gallery.Scenes.Hud;
using Lantern.Game.Combat;
using Lantern.Game.Role;

namespace Lantern.Gallery.Scenes.Role;

/// <summary>All stats of the hero in the middle of a fight.</summary>
public sealed class CombatSheet : InGame
{
    protected override void Open()
    {
        base.Open();
        Later(PictureSeconds - 0.5f, static () => CombatInfoDialog.GetInstance().Show(PlayerRoleUtil.GetInstance().GetCombat()));
    }
}
