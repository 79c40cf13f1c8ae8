using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// The gate of a dungeon: who goes and whom they meet, how hard it shall be, what can be found there, and what one attempt costs. What
/// it is built of is in DungeonDialog.View.cs.
/// </summary>
public sealed partial class DungeonDialog : BaseDialog<DungeonDialog>
{
    DungeonTemplate dungeon = new();
    int difficulty;

    static DungeonGate Gate => DungeonGate.GetInstance();

    /// <summary>Nothing until the server has told of this one. It also tells of another where company is looked for.</summary>
    RoleDungeonDetailInfo? Detail { get; set; }

    bool IsOpen => RoleManager.GetInstance().SoulLevel >= dungeon.unlockLevel.Value;

    /// <summary>A run waits there, as it was left.</summary>
    bool IsUnderWay => SecondsLeft > 0;

    long SecondsLeft => Detail is null ? 0 : runEnds.SecondsLeft;

    bool IsMatching => MatchManager.GetInstance().IsFor(dungeon.index.Value);

    Deadline runEnds;

    /// <summary>The last difficulty that was open. One that has just been opened is the next to try.</summary>
    int hardest = -1;

    public void Show(DungeonTemplate dungeonTemplate)
    {
        (dungeon, difficulty, hardest, Detail) = (dungeonTemplate, 0, -1, null);
        Gate.detail.Forget(null);
        Show();
        Look();
    }

    protected override void SetUp()
    {
        Gate.detail.Bind(this, OnDetail);
        Gate.dungeons.Bind(this, OnList);
        Gate.record.Bind(this, _ => ShowRecord());
        DungeonManager.GetInstance().state.Bind(this, OnRun);
        MatchManager.GetInstance().matchData.Bind(this, _ => ShowCompany());
        TeamManager.GetInstance().members.Bind(this, _ => ShowCompany());
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => ShowCost());
        GameManager.GetInstance().AddOneSecondUpdateEvent(OnSecond);
    }

    /// <summary>What stands behind it may show how often one can still go there.</summary>
    protected override void OnHide()
    {
        if (View<DungeonListDialog>().IsShown)
            Gate.AskForList();
    }

    /// <summary>Without the server's answer nobody can go there.</summary>
    void Look()
    {
        var asked = dungeon;
        MixDPUtils.GetInstance().BaseRequest(new Int32Data { Value = asked.index.Value }, Messages.DungeonDetail, (isOk, detail) =>
        {
            if (!IsShown || dungeon != asked)
                return;
            if (isOk && detail is not null)
                ProtoBuffNotifyUtils.GetInstance().Notify(Messages.DungeonDetail, detail);
            else if (!isOk)
                SyncUtils.GetInstance().BadNetWork(Look, Hide);
        });
    }

    void OnDetail(RoleDungeonDetailInfo? told)
    {
        if (told is null || told.DungeonIndex != dungeon.index.Value)
            return;
        (Detail, runEnds) = (told, Gate.RunEnds);
        if (told.UnlockDifficult != hardest)
        {
            hardest = told.UnlockDifficult;
            Choose((IsUnderWay ? DungeonManager.GetInstance().DifficultyOfRun(dungeon) : null) ?? hardest);
        }
        else
            ShowState();
    }

    /// <summary>A new day has brought the attempts back.</summary>
    void OnList(IReadOnlyList<RoleDungeonValue> list)
    {
        if (Detail is { } known && list.FirstOrDefault(value => value.DungeonIndex == known.DungeonIndex) is { } now && now.LeftTimes != known.LeftTimes)
            Look();
    }

    /// <summary>It may have been the one that he is offered to go on with.</summary>
    void OnRun(DungeonState? run)
    {
        if (run is null && Detail is not null)
            Look();
    }

    void Choose(int value)
    {
        difficulty = Math.Clamp(value, 0, DungeonTemplate.Difficulties - 1);
        // Whoever was refused the last one tries another.
        btChallenge.Answered();
        Gate.record.Forget(default);
        RDPUtils.GetInstance().Ask(new Int32Array2Data { Values = { dungeon.index.Value, difficulty } }, Messages.DungeonTimeQuestion, Messages.DungeonTime);
        ShowState();
    }

    void ShowCompany()
    {
        ShowParty();
        ShowFacts();
    }

    void OnSecond()
    {
        if (!IsShown || Detail is not { DungeonLeftDuring: > 0 })
            return;
        if (IsUnderWay)
        {
            ShowFacts();
            return;
        }
        // The next run is the player's to choose.
        Detail.DungeonLeftDuring = 0;
        ShowState();
    }

    void Challenge()
    {
        if (!IsUnderWay && Detail is { LeftTimes: < 1 })
            Reset();
        else if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else
        {
            // Not every server takes a second tap for the same run.
            btChallenge.Rest();
            DungeonManager.GetInstance().Challenge(dungeon.index.Value, difficulty);
        }
    }

    void Reset()
    {
        var index = dungeon.index.Value;
        View<ConfirmDialog>().Create().SetTitle("提示").SetContent(() => $"{Word("重置消耗")}{Colon}<sprite=23><color=#849BE4> x{dungeon.resetGem}</color>")
            .AddOkButton(() => Request(Messages.DungeonReset, index)).AddCancelButton(null).Show();
    }

    /// <summary>In the automatic mode the next run may have begun before the player answers. That one he hasn't given up.</summary>
    void GiveUp()
    {
        var run = DungeonManager.GetInstance();
        var ifSame = run.WhileHeld(Send);
        Ask("确定要放弃副本吗?", () =>
        {
            Hide();
            (run.IsRunning ? ifSame : Send)();
        });

        static void Send() => Request(Messages.DungeonExit);
    }

    void ShowRanks() => View<DungeonRankDialog>().Show(dungeon, difficulty);

    void Call() => MatchManager.GetInstance().StartMatch(dungeon);
}
