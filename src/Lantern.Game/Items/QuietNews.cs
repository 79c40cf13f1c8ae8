using Lantern.Game.Role;

namespace Lantern.Game.Items;

/// <summary>An invitation, which waits for its answer until the next one comes.</summary>
public sealed record Invitation(long Host, string Icon, Phrase Text, string Accept, Action Accepted);

/// <summary>A thing that was found, and how many of it.</summary>
public sealed record Find(EncryptionItemData Item, int Number)
{
    public ItemTemplate Template => ItemUtil.GetInstance().Find(Item)!;
}

/// <summary>
/// What is said in passing and can be answered: an invitation, or things that were found. <c>QuietRow</c> shows it where it
/// lies over nothing.
/// </summary>
public sealed class QuietNews : Singleton<QuietNews>
{
    const float SecondsShown = 6;

    public readonly Watched<Invitation?> invitation = RoleInGame.Value<Invitation?>(null);

    /// <summary>The best of them first.</summary>
    public readonly WatchedList<Find> found = RoleInGame.List<Find>();

    public void Ask(long host, string icon, Phrase text, string accept, Action accepted) => invitation.Value = new(host, icon, text, accept, accepted);

    /// <summary>Whoever has come along asks no more.</summary>
    public void StopAsking(long host)
    {
        if (invitation.Value?.Host == host)
            invitation.Value = null;
    }

    /// <summary>What is found while the last find can still be seen joins it.</summary>
    public void Tell(EncryptionItemData item, int number)
    {
        var before = found.FirstOrDefault(known => known.Item.Id == item.Id)?.Number ?? 0;
        found.Reset([.. found.Where(known => known.Item.Id != item.Id).Append(new(item, before + number))
            .OrderByDescending(static find => find.Template is EquipmentTemplate).ThenByDescending(static find => find.Template.rarity)]);
        Later(SecondsShown, () => found.Reset([]), found);
    }
}
