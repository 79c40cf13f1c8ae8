using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.Role;

/// <summary>What is on for everybody just now, by the server's numbers. Such events stand among the buffs, though no fight reads them.</summary>
public sealed class EventManager : Singleton<EventManager>, IStartsWithGame
{
    /// <summary>The numbers of the events, with the version of this news.</summary>
    public readonly Watched<IntArrayData> events = new(new());

    readonly List<CombatBuffData> buffs = [];

    public bool IsForgeHot => events.Value.Int32Values.Contains(ServerEvent.HotForge);

    public List<CombatBuffData> GetEventBuffs() => buffs;

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.ServerEvents, Refresh);
        GameManager.GetInstance().SetJob(ClockJob.Events, Check);
    }

    /// <summary>Sends the version that is known, so that the server answers only when there is news.</summary>
    void Check() => Request(Messages.ServerEvents, events.Value.Int64Values.FirstOrDefault());

    /// <summary>An event without a buff of its own has nothing to show.</summary>
    void Refresh(IntArrayData data)
    {
        buffs.Clear();
        foreach (var number in data.Int32Values)
            if (number > 0 && DataTemplate.Shipped.buffTemplates.FirstOrDefault(buff => buff.serverEvent.Value == number) is { } buff)
                // With an end in the past, no time is shown beside it.
                buffs.Add(new CombatBuffData { buffTemplate = buff, buffLevel = 1, stack = 1, buffLeftDuring = -1, buffOverTime = 1 });
        events.Value = data;
    }
}
