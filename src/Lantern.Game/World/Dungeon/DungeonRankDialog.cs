/*
 * Shows one dungeon's ranking, requested anew whenever a difficulty tab is switched on; the rows
 * follow DungeonInfoManager's ranks.
 */
using Lantern.Game.Social;

namespace Lantern.Game.World;

/// <summary>The fastest runs through a dungeon, with one tab for each difficulty.</summary>
public sealed class DungeonRankDialog : BaseDialog<DungeonRankDialog>
{
    Toggle[] tabs = [];
    DungeonTemplate dungeon = new();

    public void Show(DungeonTemplate dungeonTemplate, int difficulty)
    {
        // Set before any tab is switched, because the tab's callback requests the ranks of this
        // field.
        dungeon = dungeonTemplate;
        Show();
        if (tabs[difficulty].IsOn)
            RequestRanks(difficulty);
        else
            tabs[difficulty].IsOn = true;
    }

    void RequestRanks(int difficulty)
    {
        // Tabs may report a change while the window is hidden, which shouldn't send a request.
        if (Node.Active)
            DungeonInfoManager.GetInstance().RequestRanks(dungeon, difficulty);
    }

    protected override Node Build()
    {
        tabs = [.. DungeonInfoManager.Difficulties.Select((name, index) => Tab(name, isOn => { if (isOn) RequestRanks(index); }).GrowX())];
        return Window("排行", Tabs(tabs), Scroll(Rows<RankEntry, RankRow>(RankRow.Height, "还没有人走到底。你可以是第一个。").Shows(DungeonInfoManager.GetInstance().ranks)));
    }
}
