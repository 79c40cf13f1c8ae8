using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.Role;

/// <summary>Holds the events that are going on for all players of the server. They are shown among the buffs, but have no effect in fights.</summary>
public sealed class EventManager : Singleton<EventManager>, IStartsWithGame
{
    /// <summary>The current events, as values of <see cref="ServerEvent"/>. The 64-bit value in the same message is the version of this list.</summary>
    public readonly Watched<IntArrayData> events = new(new());

    readonly List<CombatBuffData> buffs = [];

    public bool HasForgeEvent => events.Value.Int32Values.Contains(ServerEvent.Forge);

    public List<CombatBuffData> GetEventBuffs() => buffs;

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.ServerEvents, Refresh);
        GameManager.GetInstance().SetJob(ClockJob.RequestEvents, RequestEvents);
    }

    /// <summary>Requests the events. The server only answers if it has another version than the client.</summary>
    void RequestEvents() => Request(Messages.ServerEvents, events.Value.Int64Values.FirstOrDefault());

    /// <summary>Updates events and buffs. An event that has no buff in the game data isn't shown.</summary>
    void Refresh(IntArrayData data)
    {
        buffs.Clear();
        foreach (var serverEvent in data.Int32Values)
            if (serverEvent > 0 && DataTemplate.Shipped.buffTemplates.FirstOrDefault(buff => buff.serverEvent.Value == serverEvent) is { } buff)
                // Set an end in the past, so that no remaining time is shown.
                buffs.Add(new CombatBuffData { buffTemplate = buff, buffLevel = 1, stack = 1, buffLeftDuring = -1, buffOverTime = 1 });
        events.Value = data;
    }
}
