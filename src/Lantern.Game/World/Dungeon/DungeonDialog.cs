using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>The page of a dungeon: heroes and monsters, difficulty, drops and the cost of an attempt. Its layout is in DungeonDialog.View.cs.</summary>
public sealed partial class DungeonDialog : BaseDialog<DungeonDialog>
{
    DungeonTemplate dungeon = new();
    int difficulty;

    static DungeonInfoManager Info => DungeonInfoManager.GetInstance();

    /// <summary>The details of this dungeon, or null until the server has sent them.</summary>
    RoleDungeonDetailInfo? Detail { get; set; }

    bool IsUnlocked => RoleManager.GetInstance().SoulLevel >= dungeon.unlockLevel.Value;

    bool HasUnfinishedRun => RunSecondsLeft > 0;

    long RunSecondsLeft => Detail is null ? 0 : runEnds.SecondsLeft;

    bool IsMatching => MatchManager.GetInstance().IsMatchingFor(dungeon.index.Value);

    Deadline runEnds;

    /// <summary>The highest unlocked difficulty, or -1 until it is known.</summary>
    int highestUnlockedDifficulty = -1;

    public void Show(DungeonTemplate dungeonTemplate)
    {
        (dungeon, difficulty, highestUnlockedDifficulty, Detail) = (dungeonTemplate, 0, -1, null);
        Info.detail.Forget(null);
        Show();
        RequestDetail();
    }

    protected override void SetUp()
    {
        Info.detail.Bind(this, OnDetail);
        Info.dungeons.Bind(this, OnList);
        Info.record.Bind(this, _ => ShowBestTime());
        DungeonManager.GetInstance().state.Bind(this, OnRunChanged);
        MatchManager.GetInstance().matchData.Bind(this, _ => OnPartyChanged());
        TeamManager.GetInstance().members.Bind(this, _ => OnPartyChanged());
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => ShowCost());
        GameManager.GetInstance().AddOneSecondUpdateEvent(OnSecond);
    }

    /// <summary>Updates the attempts in the list behind this dialog.</summary>
    protected override void OnHide()
    {
        if (View<DungeonListDialog>().IsShown)
            Info.RequestList();
    }

    /// <summary>Requests the details, without which the dungeon can't be entered.</summary>
    void RequestDetail()
    {
        var requested = dungeon;
        MixDPUtils.GetInstance().BaseRequest(new Int32Data { Value = requested.index.Value }, Messages.DungeonDetail, (isOk, detail) =>
        {
            if (!IsShown || dungeon != requested)
                return;
            if (isOk && detail is not null)
                ProtoBuffNotifyUtils.GetInstance().Notify(Messages.DungeonDetail, detail);
            else if (!isOk)
                SyncUtils.GetInstance().BadNetWork(RequestDetail, Hide);
        });
    }

    /// <summary>Applies the details of this dungeon. Ignores those of other dungeons, which can arrive during matchmaking, for example.</summary>
    void OnDetail(RoleDungeonDetailInfo? newDetail)
    {
        if (newDetail is null || newDetail.DungeonIndex != dungeon.index.Value)
            return;
        (Detail, runEnds) = (newDetail, Info.RunEnds);
        if (newDetail.UnlockDifficult != highestUnlockedDifficulty)
        {
            highestUnlockedDifficulty = newDetail.UnlockDifficult;
            ChooseDifficulty((HasUnfinishedRun ? DungeonManager.GetInstance().DifficultyOfRun(dungeon) : null) ?? highestUnlockedDifficulty);
        }
        else
            ShowState();
    }

    /// <summary>Requests the details again if the number of attempts has changed, for example because a new day has begun.</summary>
    void OnList(IReadOnlyList<RoleDungeonValue> list)
    {
        if (Detail is { } shown && list.FirstOrDefault(value => value.DungeonIndex == shown.DungeonIndex) is { } listed && listed.LeftTimes != shown.LeftTimes)
            RequestDetail();
    }

    /// <summary>Updates the dialog when a run ends: it may still offer to continue that run, and the best time may have changed.</summary>
    void OnRunChanged(DungeonState? run)
    {
        if (run is not null || Detail is null)
            return;
        RequestDetail();
        RequestBestTime();
    }

    void ChooseDifficulty(int newDifficulty)
    {
        difficulty = Math.Clamp(newDifficulty, 0, DungeonTemplate.DifficultyCount - 1);
        // The main button may still be disabled after a request that the server refused.
        btChallenge.StopWaitingForAnswer();
        Info.record.Forget(default);
        RequestBestTime();
        ShowState();
    }

    void RequestBestTime() => RDPUtils.GetInstance().SendQuestion(new Int32Array2Data { Values = { dungeon.index.Value, difficulty } },
        Messages.DungeonTimeQuestion, Messages.DungeonTime);

    void OnPartyChanged()
    {
        ShowParty();
        ShowFacts();
    }

    void OnSecond()
    {
        if (!IsShown || Detail is not { DungeonLeftDuring: > 0 })
            return;
        if (HasUnfinishedRun)
        {
            ShowFacts();
            return;
        }
        // The unfinished run has expired, so the player can choose a difficulty again.
        Detail.DungeonLeftDuring = 0;
        ShowState();
    }

    void Challenge()
    {
        if (!HasUnfinishedRun && Detail is { LeftTimes: < 1 })
            AskToResetAttempts();
        else if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else
        {
            // Some servers would begin another run on a second tap.
            btChallenge.WaitForAnswer();
            DungeonManager.GetInstance().Challenge(dungeon.index.Value, difficulty);
        }
    }

    void AskToResetAttempts()
    {
        var index = dungeon.index.Value;
        View<ConfirmDialog>().Create().SetTitle("提示").SetContent(() => $"{Word("重置消耗")}{Colon}<sprite=23><color=#849BE4> x{dungeon.resetGem}</color>")
            .AddOkButton(() => Request(Messages.DungeonReset, index)).AddCancelButton(null).Show();
    }

    /// <summary>
    /// Gives up the run after a confirmation. In the automatic mode another run may have begun before the player answers; the new
    /// run continues.
    /// </summary>
    void GiveUp()
    {
        var manager = DungeonManager.GetInstance();
        var sendIfSameRun = manager.IfStillRunning(Send);
        Ask("确定要放弃副本吗?", () =>
        {
            Hide();
            (manager.IsRunning ? sendIfSameRun : Send)();
        });

        static void Send() => Request(Messages.DungeonExit);
    }

    void OpenRanks() => View<DungeonRankDialog>().Show(dungeon, difficulty);

    void StartMatch() => MatchManager.GetInstance().StartMatch(dungeon);
}
