using Proto;

namespace Lantern.Game.Role;

/// <summary>The codex as the server last said it: whom the role has beaten, and how far that has brought it.</summary>
public sealed class MobCardManager : Singleton<MobCardManager>, IStartsWithGame
{
    public readonly WatchedList<MobCardValue> cards = RoleInGame.List<MobCardValue>();
    public readonly Watched<MobCardUpgradeInfo> progress = RoleInGame.Value(new MobCardUpgradeInfo());

    /// <summary>Whoever was never met has an empty one.</summary>
    public MobCardValue GetCard(MobCardKind kind, int index) =>
        cards.FirstOrDefault(card => card.MobType == (int)kind && card.MobIndex == index) ?? new() { MobType = (int)kind, MobIndex = index };

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.MobCards, Refresh);
        messages.On(Messages.MobCardUpgrade, now => progress.Value = now);
    }

    /// <summary>All cards of one kind; those of the others stay.</summary>
    void Refresh(MobCardList list) =>
        cards.Reset([.. list.MobCardValues, .. cards.Where(card => !list.MobCardValues.Any(now => now.MobType == card.MobType))]);
}
