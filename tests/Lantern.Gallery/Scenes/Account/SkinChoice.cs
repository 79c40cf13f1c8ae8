using Lantern.Game.Role;
using Lantern.Rules.Data;
using Proto;

namespace Lantern.Gallery.Scenes.Account;

/// <summary>The skins of a job: the default, the one that the hero wears, and one for sale.</summary>
public sealed class SkinChoice : GameScene
{
    protected override void Open()
    {
        Receive(Messages.Skins, new Int32Array2Data { Values = { 14, 1 } });
        Later(0.1f, static () => ChangeSkinDialog.GetInstance().Show(
            LocalRoleState.Of(Role(1, "青松", 14, 25, 19, skin: 1).StateData), ScriptObjectManager.GetInstance().GetJobTemplate(14)!));
    }
}
