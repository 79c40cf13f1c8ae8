using Lantern.Game.Account;

namespace Lantern.Gallery.Scenes.Account;

/// <summary>The creation of a role, after the player has gone to the next job.</summary>
public sealed class RoleCreation : GameScene
{
    public override bool IsAlsoBroad => true;

    protected override void Open()
    {
        var panel = View<RoleCreatePanel>();
        panel.Show();
        Later(0.2f, panel.Node.Find("Right")!.GetComponent<Button>()!.Click);
    }
}
