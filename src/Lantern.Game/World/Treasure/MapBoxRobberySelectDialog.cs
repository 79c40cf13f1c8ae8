using Proto;

namespace Lantern.Game.World;

/// <summary>Asks which share of another player's box the party shall fight for. The larger the share, the harder it is defended.</summary>
public sealed class MapBoxRobberySelectDialog : BaseDialog<MapBoxRobberySelectDialog>
{
    const float PictureHeight = 420;

    MapCompleteBoxValue box = new();
    Poster poster = null!;
    ItemSlot chest = null!;
    Button[] shareButtons = [];

    public void Show(MapCompleteBoxValue box)
    {
        this.box = box;
        Show(Fill);
    }

    /// <summary>Shows both sides. The owner's helpers aren't known yet, so they are shown as silhouettes.</summary>
    void Fill()
    {
        var party = TeamManager.GetInstance().members.Select(static member => member.encryptionTeamMemberValue.encryptionRoleStateData).ToList();
        var owner = MapBoxManager.GetInstance().boxesOfOthers.items.FirstOrDefault(owner => owner.MapCompleteBoxValues.Contains(box)) ?? new();
        var ownerFigure = PosterFigure.Hero(owner.JobIndex, owner.SkinIndex);
        poster.Show(MapManager.GetInstance().StageHere)
            .Left(party.Select(static hero => PosterFigure.Hero(hero.jobId, hero.skinIndex) with { Name = hero.name }))
            .Right([ownerFigure with { Name = owner.RoleName }, .. Enumerable.Repeat(ownerFigure with { IsShadow = true }, Math.Max(0, party.Count - 1))]);
        chest.ShowBox(box.Rarity, isReady: true);
        chest.Count.Text = TreasureBox.ShareText(box);
    }

    void Rob(int share)
    {
        HideAfterPayment();
        OnRequestRobbery(box.BoxId, share);
    }

    /// <summary>Requests the fight, which begins with the answer. Without an answer, asks the player whether to try again.</summary>
    void OnRequestRobbery(long boxId, int share)
    {
        if (GameUtil.GetInstance().SpecialAction())
        {
            Toast("无法操作");
            return;
        }
        // Some servers would begin another fight on a second tap.
        foreach (var button in shareButtons)
            button.WaitForAnswer();
        MixDPUtils.GetInstance().BaseRequest(new IntArrayData { Int64Values = { boxId }, Int32Values = { share } }, Messages.BoxBattle, code =>
        {
            foreach (var button in shareButtons)
                button.StopWaitingForAnswer();
            if (code == SyncUtils.Ok)
                View<OtherMapTreasureDialog>().Hide();
            else if (!SyncUtils.IsAnswered(code))
                SyncUtils.GetInstance().BadNetWork(() => OnRequestRobbery(boxId, share));
        }, startsFight: true);
    }

    Button Share(int share)
    {
        var buff = ScriptObjectManager.GetInstance().GetBuffTemplate(MapBoxBattleManager.DefenderBuffOf(share));
        return Button(Column(
            Text($"{share}%", 40, Theme.Gold).Bold().Centered(),
            Row(Icon(buff?.sprite ?? "plain-circle", buff is null ? 12 : 44, buff?.spriteColor ?? Theme.MutedPaper))
                .Aligned(Align.Center, Align.Center).Height(44)).Spacing(4).Padding(new Insets(0, Theme.Gap)), () => Rob(share));
    }

    protected override Node Build() => Window("抢夺宝箱",
        Layer((poster = Node.Create<Poster>()).Stretch(), (chest = ItemSlot(120)).Pin(0.5f, 1, 0, -Theme.Gap)).Height(PictureHeight),
        Muted("想拿多少?拿得越多,守得越狠。").Centered(),
        Row([.. (shareButtons = [.. TreasureRules.robberyShares.Select(Share)]).Select(static share => share.Node)])).WithWidth(1000);
}
