using Lantern.Game.Look.Scenery;
using Lantern.Game.Account;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Hud;

/// <summary>The screen of the game itself: the place where the role is, and its party on the stage.</summary>
public sealed class InGamePanel : BasePanel
{
    Rect stage = null!;
    Label txMapName = null!;
    Label txMapDescription = null!;

    public void Show(RoleJoinGameData world)
    {
        foreach (var old in stage.Node.Children.ToArray())
            old.Destroy();
        var map = ScriptObjectManager.GetInstance().GetMapNodeTemplate(world.MapData?.MapIndex ?? 0);
        txMapName.Text = map?.GetName() ?? "";
        txMapDescription.Text = map?.GetGlobalDesc() ?? "";
        if (map is not null)
            stage.Node.Add(Landscape.Of(map.mapModuleTemplate.sky, map.mapModuleTemplate.ground, map.mapModuleTemplate.scenery));
        var party = world.TeamData?.TeamMemberValues ?? [];
        for (var i = 0; i < party.Count; i++)
            stage.Node.Add(Fighter(party[i].StateData ?? new RoleStateData(), (i + 0.5f) / party.Count, 560 / MathF.Sqrt(party.Count)));
        Show();
    }

    void BackRoleList()
    {
        RoleInGame.GetInstance().Leave();
        Hide();
        Open<RoleListPanel>();
        AccountManager.GetInstance().ReloadRoleList();
    }

    static Node Fighter(RoleStateData state, float place, float size)
    {
        var figure = Node.Create<HeroFigure>();
        figure.SetData(state.JobId, state.SkinIndex);
        figure.Reflection = 0.5f;
        var name = Text(state.Name, 34).Plain().Bold().Centered();
        var job = Muted($"Lv.{state.Level} {ScriptObjectManager.GetInstance().GetJobTemplate(state.JobId)?.GetName()}", 26).Centered();
        var caption = Column(name, job).Spacing(4).Pin(0.5f, 0, 0, -36);
        caption.Node.Rect!.Pivot = new(0.5f, 1);
        return Layer(figure.Stretch(), caption).Stand(place, size);
    }

    protected override Node Build() => Layer(
        stage = Layer().Stretch(),
        Column(txMapName = Text("", 52, Theme.Gold).Bold().Centered(), txMapDescription = Text("", 28).Centered()).Spacing(4).Width(900).Pin(0.5f, 1, 0, -36),
        Button(Row(Icon("exit-door", 40), Text("返回角色列表", 26).OneLine()).Padding(new Insets(Theme.Margin, 0)).Height(Theme.TouchSize), BackRoleList).Pin(0, 0, 32, 48)).Stretch().Named(nameof(InGamePanel));
}
