using Google.Protobuf.WellKnownTypes;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>
/// The page of another world, where a party of four gathers and chooses one of the day's gates. Each gate leads to one fight. The chosen
/// gate stays the same while the player views another difficulty. The layout is in AnotherWorldDialog.View.cs.
/// </summary>
public sealed partial class AnotherWorldDialog : BaseDialog<AnotherWorldDialog>
{
    const int RefreshInterval = 10;
    const int ShopIndex = 37;

    static readonly string[] stars = [.. Enumerable.Range(1, AnotherWorldRules.Hardest).Select(AnotherWorldManager.NumberToStar)];

    int difficulty = 1;
    long chosenGateId;

    static AnotherWorldManager Manager => AnotherWorldManager.GetInstance();

    static AnotherWorldInfo? Info => Manager.info.Value;

    static bool IsFighting => Info is { Status: not 0 };

    AnotherWorldChallenge? ChosenGate => Manager.challenges.FirstOrDefault(gate => gate.AnotherWorldChallengeId == chosenGateId);

    protected override void SetUp()
    {
        Manager.info.Bind(this, _ => ShowParty());
        Manager.challenges.Bind(this, _ => ShowGates());
        TeamManager.GetInstance().members.Bind(this, _ => ShowParty());
    }

    /// <summary>Requests the data regularly, because members come and go and can use their attempts elsewhere.</summary>
    protected override void OnShow() => Repeat(RefreshInterval, RefreshAnotherWorldInfo);

    static void RefreshAnotherWorldInfo() => Request(Messages.AnotherWorld);

    void ChooseDifficulty(int star)
    {
        difficulty = star;
        ShowGates();
    }

    void Choose(AnotherWorldChallenge gate)
    {
        chosenGateId = gate.AnotherWorldChallengeId;
        ShowGates();
    }

    static bool CheckSoulLevel() => RoleManager.GetInstance().CheckCurrentRoleUnlockLevel(AnotherWorldRules.MinSoulLevel);

    static void BuyRewardedFight()
    {
        if (CheckSoulLevel())
            Ask(() => $"{Word("消耗")}{Colon}<sprite=23><color=#849BE4> x{AnotherWorldRules.RewardPrice}</color>",
                static () => Request(Messages.AnotherWorldRewardTimes));
    }

    static void EditMinDifficulty()
    {
        if (CheckSoulLevel())
            View<TextChooseDialog>().Create().AddItems(stars)
                .SetListener(static index => Request(Messages.AnotherWorldDifficulty, new Int32Value { Value = index + 1 })).Show();
    }

    static void OpenShop()
    {
        if (ScriptObjectManager.GetInstance().GetShopTemplate(ShopIndex) is { } shop)
            View<MapShopDialog>().Show(shop);
    }

    static void Create()
    {
        if (CheckSoulLevel())
            Request(Messages.AnotherWorldCreation);
    }

    /// <summary>
    /// Starts or stops searching for a party. Only starting requires a soul level. The same message does both, so the button is disabled
    /// for a moment: a second tap would undo the first.
    /// </summary>
    void ToggleSearch()
    {
        if (Info?.MineInfo?.IsLFG != true && !CheckSoulLevel())
            return;
        btMain.WaitForAnswer();
        Request(Messages.AnotherWorldSeeking);
    }

    /// <summary>Requests the fight. The button is disabled for a moment, because some servers would begin another fight on a second tap.</summary>
    void Challenge(long gate)
    {
        btMain.WaitForAnswer();
        AnotherWorldBossManager.GetInstance().Challenge(gate);
    }

    /// <summary>Opens the profile of a member, or the list of actions if the player leads the party and no fight is running.</summary>
    static void OnMemberClick(AnotherWorldRoleInfo member)
    {
        var ownId = SyncUtils.GetInstance().GetRoleId();
        var info = member.RoleBaseInfo;
        if (member.RoleId != ownId && !IsFighting && Info?.TeamInfo?.RoleInfos[0].RoleId == ownId)
            View<AnotherWorldTeamActionDialog>()
                .Show(true, new KnownPlayer(member.RoleId, info.RoleName, info.RoleJobIndex, info.RoleSkinIndex, info.RoleLevel));
        else
            ProfileManager.GetInstance().ShowWithActions(member.RoleId);
    }

    void OnMainClick()
    {
        if (Info is not { } info)
            return;
        if (info.TeamInfo is not { } party)
            ToggleSearch();
        else if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else if (IsFighting)
            Challenge(0);
        else if (ChosenGate is not { } gate)
            Toast("未选中挑战对象");
        else if (FindObstacle(party, gate) is { } obstacle)
            Toast(obstacle);
        else
        {
            var stars = AnotherWorldManager.NumberToStar(gate.DifficultLevel);
            LogUtil.E($"开始挑战: {gate.AnotherWorldChallengeId} {FindWorld(gate)?.GetName()}({stars})"); // Not translated.
            Challenge(gate.AnotherWorldChallengeId);
        }
    }

    /// <summary>Returns the reason why a member can't or doesn't want to enter this gate, or null if there is none.</summary>
    static string? FindObstacle(AnotherWorldTeamInfo party, AnotherWorldChallenge gate)
    {
        foreach (var member in party.RoleInfos)
        {
            var name = Tags.Escape(member.RoleBaseInfo.RoleName);
            if (gate.DifficultLevel < member.MinChallengeLevel)
                return $"{name}\n{Word("最低挑战难度")}{Colon}{AnotherWorldManager.NumberToStar(member.MinChallengeLevel)}";
            if (gate.DifficultLevel > member.UnlockLevel)
                return $"{name}\n{Word("最高挑战难度")}{Colon}{AnotherWorldManager.NumberToStar(member.UnlockLevel)}";
            if (member.ChallengeTimes < 1)
                return $"{name}\n{Word("挑战次数不足")}";
        }
        return null;
    }
}
