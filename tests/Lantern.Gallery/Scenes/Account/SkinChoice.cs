using Lantern.Game.Data;
using Lantern.Game.Role;

namespace Lantern.Gallery.Scenes.Account;

public sealed class SkinChoice : AccountScene
{
    protected override void Open() => ChangeSkinDialog.GetInstance().Show(
        LocalRoleState.Of(Role(1, "青松", 14, 25, 19, skin: 1).StateData), ScriptObjectManager.GetInstance().GetJobTemplate(14)!);
}
