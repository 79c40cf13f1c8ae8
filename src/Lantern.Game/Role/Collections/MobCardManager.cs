using Proto;

namespace Lantern.Game.Role;

/// <summary>Holds the role's monster codex: a card for each monster that the role has defeated, and the progress to the next codex level.</summary>
public sealed class MobCardManager : Singleton<MobCardManager>, IStartsWithGame
{
    public readonly WatchedList<MobCardValue> cards = RoleInGame.List<MobCardValue>();
    public readonly Watched<MobCardUpgradeInfo> progress = RoleInGame.Value(new MobCardUpgradeInfo());

    /// <summary>Returns the card of a monster. It is empty if the hero has never defeated the monster.</summary>
    public MobCardValue GetCard(MobCardKind kind, int index) =>
        cards.FirstOrDefault(card => card.MobType == (int)kind && card.MobIndex == index) ?? new() { MobType = (int)kind, MobIndex = index };

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.MobCards, Refresh);
        messages.On(Messages.MobCardUpgrade, info => progress.Value = info);
    }

    /// <summary>Replaces the cards of the monster kinds in the message, and keeps the cards of other kinds.</summary>
    void Refresh(MobCardList list) =>
        cards.Reset([.. list.MobCardValues, .. cards.Where(card => !list.MobCardValues.Any(received => received.MobType == card.MobType))]);
}
