using Lantern.Game.Role;

namespace Lantern.Game.Items;

/// <summary>An invitation to a party. A newer one replaces it.</summary>
public sealed record Invitation(long HostId, string Icon, Phrase Text, string AcceptText, Action OnAccept);

/// <summary>An item that was found, and how many of it.</summary>
public sealed record FoundItem(EncryptionItemData Item, int Number)
{
    public ItemTemplate Template => ItemUtil.GetInstance().FindTemplate(Item)!;
}

/// <summary>Holds news that doesn't interrupt the player: an invitation, or items that were found. <c>QuietRow</c> shows them in a row of its own.</summary>
public sealed class QuietNews : Singleton<QuietNews>
{
    const float SecondsShown = 6;

    public readonly Watched<Invitation?> invitation = RoleInGame.Value<Invitation?>(null);

    /// <summary>The items found most recently, the best first.</summary>
    public readonly WatchedList<FoundItem> found = RoleInGame.List<FoundItem>();

    public void ShowInvitation(long hostId, string icon, Phrase text, string acceptText, Action onAccept) =>
        invitation.Value = new(hostId, icon, text, acceptText, onAccept);

    /// <summary>Removes the invitation of a player who has joined the party in the meantime.</summary>
    public void RemoveInvitation(long hostId)
    {
        if (invitation.Value?.HostId == hostId)
            invitation.Value = null;
    }

    /// <summary>Adds a found item, unless an open view already lists it. The whole list is cleared some seconds after the latest one.</summary>
    public void AddFound(EncryptionItemData item, int number)
    {
        if (ObtainDialog.GetInstance().IsQuiet)
            return;
        var numberBefore = found.FirstOrDefault(known => known.Item.Id == item.Id)?.Number ?? 0;
        found.Reset([.. found.Where(known => known.Item.Id != item.Id).Append(new(item, numberBefore + number))
            .OrderByDescending(static find => find.Template is EquipmentTemplate).ThenByDescending(static find => find.Template.rarity)]);
        Later(SecondsShown, () => found.Reset([]), found);
    }
}
