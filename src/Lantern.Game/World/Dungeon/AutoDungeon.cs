using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// Runs one dungeon after another without the player, each at its highest unlocked difficulty, until no attempts are left or the player can't pay for
/// another one. Between two runs the party returns to its place on the world map.
/// </summary>
public sealed class AutoDungeon : Singleton<AutoDungeon>, IStartsWithGame
{
    /// <summary>A number sent with the requests of this class, by which it recognises the replies.</summary>
    const int RequestMark = 2;

    public readonly Watched<bool> isOn = new(false);

    int nextDungeonIndex;

    public bool IsAutoDungeon() => isOn.Value;

    /// <summary>Turns the automatic mode on. During a battle other than the idle battle, the first dungeon only begins after that battle.</summary>
    public void StartAllDungeon()
    {
        isOn.Value = true;
        if (GameUtil.GetInstance().SpecialAction())
            return;
        PanelManager.GetInstance().CloseAllViews(includeQuestions: false);
        CheckNextDungeon();
    }

    public void StopChallenge() => isOn.Value = false;

    /// <summary>
    /// In the automatic mode, requests the list of dungeons, whose arrival leads to the next run. Called whenever a run may begin, such as on arrival
    /// at a place.
    /// </summary>
    public void CheckNextDungeon()
    {
        if (isOn.Value && !GameUtil.GetInstance().SpecialAction())
            SyncUtils.GetInstance().BaseRequestWithMark(Messages.Dungeons, RequestMark);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Dungeons, list => SyncUtils.GetInstance().CheckMark(Messages.Dungeons, mark => { if (mark == RequestMark) Choose(list); }));
        messages.On(Messages.DungeonDetail, OnDetail);
        // The whole role arrives after a reconnection. The message that would have begun the next run may have been lost.
        messages.On(Messages.WholeRole, _ => CheckNextDungeon());
        RoleInGame.GetInstance().AddListener(step => { if (step == RoleEvent.Leaves) StopChallenge(); });
    }

    static bool IsOpen(RoleDungeonValue value) => value.LeftTimes > 0 && RoleManager.GetInstance().SoulLevel >= TemplateOf(value).unlockLevel.Value;

    static DungeonTemplate TemplateOf(RoleDungeonValue value) => ScriptObjectManager.GetInstance().GetDungeonTemplate(value.DungeonIndex)!;

    void Choose(RoleDungeonInfo list)
    {
        if (!isOn.Value || DungeonManager.GetInstance().IsRunning)
            return;
        var open = DungeonInfoManager.ShownDungeons(list).Where(IsOpen).ToList();
        var next = open.Find(static value => UnitPrice.Of(TemplateOf(value).Cost).CanPay(1));
        if (next is null)
        {
            StopChallenge();
            if (open.Count == 0)
                Toast("今天的地牢都走完了。");
            return;
        }
        nextDungeonIndex = next.DungeonIndex;
        SyncUtils.GetInstance().BaseRequestWithMark(new Int32Data { Value = nextDungeonIndex }, Messages.DungeonDetail, RequestMark);
    }

    /// <summary>Enters the chosen dungeon when its details arrive. Ignores those of other dungeons, which the player may be viewing.</summary>
    void OnDetail(RoleDungeonDetailInfo detail)
    {
        if (detail.DungeonIndex == nextDungeonIndex)
            SyncUtils.GetInstance().CheckMark(Messages.DungeonDetail, mark => { if (mark == RequestMark) Enter(detail); });
    }

    void Enter(RoleDungeonDetailInfo detail)
    {
        if (!isOn.Value || DungeonManager.GetInstance().IsRunning)
            return;
        if (GameUtil.GetInstance().SpecialAction())
        {
            Toast("无法操作");
            return;
        }
        var name = ScriptObjectManager.GetInstance().GetDungeonTemplate(nextDungeonIndex)?.name;
        LogUtil.E($"自动挑战地牢: {name} 难度:{DungeonInfoManager.Difficulties.ElementAtOrDefault(detail.UnlockDifficult)}"); // Not translated.
        DungeonManager.GetInstance().Challenge(nextDungeonIndex, detail.UnlockDifficult);
    }
}
