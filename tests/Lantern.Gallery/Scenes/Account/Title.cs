using Lantern.Game.Account;

namespace Lantern.Gallery.Scenes.Account;

/// <summary>What a new player sees first.</summary>
public sealed class Title : AccountScene
{
    public override bool IsAlsoBroad => true;

    public override float Seconds => 30;

    protected override void Open() => Open<MainPenal>();
}
