using Lantern.Game.Role;

namespace Lantern.Game.Account;

/// <summary>One of the account's roles in the row below the stage. Only the chosen one moves.</summary>
public sealed class UIRoleItem : Component
{
    LocalRoleState _localRoleState = null!;
    Action<LocalRoleState>? onClick;
    Label txIndex = null!;
    Label roleLevel = null!;
    Image isPin = null!;
    Image image = null!;
    HeroFigure animator = null!;

    public void SetData(LocalRoleState localRoleState, Action<LocalRoleState> onClick, bool isChosen, int index)
    {
        _localRoleState = localRoleState;
        this.onClick = onClick;
        txIndex.Text = $"{index + 1}";
        roleLevel.Text = $"Lv.{localRoleState.level}";
        isPin.Node.Active = localRoleState.pin2TopTime.Value > 0;
        var job = ScriptObjectManager.GetInstance().GetJobTemplate(localRoleState.job.Value);
        var icon = job?.GetSkin(localRoleState.skinIndex.Value)?.icon ?? job?.sprite;
        image.Sprite = icon is null ? null : Icons.Get(icon);
        animator.IsAlive = isChosen;
        animator.SetData(localRoleState.job.Value, localRoleState.skinIndex.Value);
        this.On(isChosen ? Theme.ChosenStage : Theme.SmallStage);
        Node.MoveToFront();
    }

    protected override Node Build() => Button(Layer(
            (animator = Node.Create<HeroFigure>()).Stretch(new Insets(14, 26, 14, 50)),
            txIndex = Text("", 24, Theme.Ink).Bold().Pin(0, 1, 16, -8),
            isPin = Icon("pin", 32, Theme.Cinnabar).Pin(1, 1, -10, -10),
            image = Icon("", 32).Pin(0, 0, 14, 10),
            roleLevel = Text("", 24).Bold().Pin(1, 0, -14, 8)).GrowY(),
        () => onClick?.Invoke(_localRoleState));
}
