using Lantern.Game.Account;

namespace Lantern.Gallery.Scenes.Account;

/// <summary>The title screen for a new player.</summary>
public sealed class Title : GameScene
{
    public override bool IsAlsoBroad => true;

    public override float PictureSeconds => 30;

    protected override void Open() => Open<MainPenal>();
}
