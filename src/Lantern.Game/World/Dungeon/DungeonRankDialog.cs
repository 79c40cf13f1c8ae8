using Lantern.Game.Social;

namespace Lantern.Game.World;

/// <summary>The fastest runs through a dungeon, with one tab for each difficulty.</summary>
public sealed class DungeonRankDialog : BaseDialog<DungeonRankDialog>
{
    Toggle[] tabs = [];
    DungeonTemplate dungeon = new();

    public void Show(DungeonTemplate dungeonTemplate, int difficulty)
    {
        dungeon = dungeonTemplate;
        Show();
        if (tabs[difficulty].IsOn)
            Ask(difficulty);
        else
            tabs[difficulty].IsOn = true;
    }

    void Ask(int difficulty)
    {
        if (Node.Active)
            DungeonGate.GetInstance().AskForRanks(dungeon, difficulty);
    }

    protected override Node Build()
    {
        tabs = [.. DungeonGate.Difficulties.Select((name, index) => Tab(name, isOn => { if (isOn) Ask(index); }).GrowX())];
        return Window("排行", Tabs(tabs), Scroll(Rows<Ranked, RankRow>(RankRow.Height, "还没有人走到底。你可以是第一个。").Shows(DungeonGate.GetInstance().ranks)));
    }
}
