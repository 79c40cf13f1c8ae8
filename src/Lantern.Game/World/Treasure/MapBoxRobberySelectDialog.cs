using Proto;

namespace Lantern.Game.World;

/// <summary>How large a share of somebody's box the party tries to take. The larger, the harder it is defended.</summary>
public sealed class MapBoxRobberySelectDialog : BaseDialog<MapBoxRobberySelectDialog>
{
    const float PictureHeight = 420;

    MapCompleteBoxValue box = new();
    Poster poster = null!;
    ItemSlot chest = null!;
    Button[] shares = [];

    public void Show(MapCompleteBoxValue box)
    {
        this.box = box;
        Show(Fill);
    }

    /// <summary>Who comes to the owner's help isn't known before.</summary>
    void Fill()
    {
        var party = TeamManager.GetInstance().members.Select(static member => member.encryptionTeamMemberValue.encryptionRoleStateData).ToList();
        var owner = MapBoxManager.GetInstance().others.items.FirstOrDefault(owner => owner.MapCompleteBoxValues.Contains(box)) ?? new();
        var keeper = Posed.Hero(owner.JobIndex, owner.SkinIndex);
        poster.Show(MapManager.GetInstance().StageHere)
            .Left(party.Select(static hero => Posed.Hero(hero.jobId, hero.skinIndex) with { Name = hero.name }))
            .Right([keeper with { Name = owner.RoleName }, .. Enumerable.Repeat(keeper with { IsShadow = true }, Math.Max(0, party.Count - 1))]);
        chest.ShowBox(box.Rarity, isReady: true);
        chest.Count.Text = TreasureBox.ShareIn(box);
    }

    void Rob(int share)
    {
        Hide();
        OnRequestRobbery(box.BoxId, share);
    }

    /// <summary>The answer begins the fight. One that got lost is asked for again: it is still the same fight.</summary>
    void OnRequestRobbery(long boxId, int share)
    {
        if (GameUtil.GetInstance().SpecialAction())
        {
            Toast("无法操作");
            return;
        }
        // Not every server takes a second tap for the same fight.
        foreach (var button in shares)
            button.Rest();
        MixDPUtils.GetInstance().BaseRequest(new IntArrayData { Int64Values = { boxId }, Int32Values = { share } }, Messages.BoxBattle, code =>
        {
            foreach (var button in shares)
                button.Answered();
            if (code == SyncUtils.Ok)
                View<OtherMapTreasureDialog>().Hide();
            else if (!SyncUtils.IsAnswered(code))
                SyncUtils.GetInstance().BadNetWork(() => OnRequestRobbery(boxId, share));
        }, begins: true);
    }

    Button Share(int share)
    {
        var guard = ScriptObjectManager.GetInstance().GetBuffTemplate(MapBoxBattleManager.GuardOf(share));
        return Button(Column(
            Text($"{share}%", 40, Theme.Gold).Bold().Centered(),
            Row(Icon(guard?.sprite ?? "plain-circle", guard is null ? 12 : 44, guard?.spriteColor ?? Theme.MutedPaper))
                .Aligned(Align.Center, Align.Center).Height(44)).Spacing(4).Padding(new Insets(0, Theme.Gap)), () => Rob(share));
    }

    protected override Node Build() => Window("抢夺宝箱",
        Layer((poster = Node.Create<Poster>()).Stretch(), (chest = ItemSlot(120)).Pin(0.5f, 1, 0, -Theme.Gap)).Height(PictureHeight),
        Muted("想拿多少?拿得越多,守得越狠。").Centered(),
        Row([.. (shares = [.. TreasureRules.robberyShares.Select(Share)]).Select(static share => share.Node)])).Sized(1000);
}
