using Lantern.Game.Account;

namespace Lantern.Gallery.Scenes.Account;

/// <summary>The player has turned to the next job.</summary>
public sealed class RoleCreation : AccountScene
{
    protected override void Open()
    {
        var panel = PanelManager.GetInstance().Get<RoleCreatePanel>();
        panel.Show();
        GameManager.GetInstance().RunDelayTime(() => panel.Node.Find("Right")!.GetComponent<Button>()!.Click(), 0.2f);
    }
}
