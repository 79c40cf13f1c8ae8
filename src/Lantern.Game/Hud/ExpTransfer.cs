/*
 * Build makes the button hidden, and from Wake on each change of the role state lets Show decide
 * anew, so without a role it stays hidden. A press hands the question and the request to Ask.
 */
using Lantern.Game.Role;

namespace Lantern.Game.Hud;

/// <summary>Button that converts all experience into souls. It is only visible if the hero's level and experience are high enough.</summary>
public sealed class ExpTransfer : Component
{
    Button btExpTransfer = null!;

    protected override void Wake() => RoleManager.GetInstance().AddCurrentRoleStateChangedListener(Show);

    /// <summary>
    /// Show writes to the button's node, so it must not be called once that is gone.
    /// </summary>
    protected override void OnDestroy() => RoleManager.GetInstance().RemoveCurrentRoleStateChangedListener(Show);

    void Show(LocalRoleState? role) => btExpTransfer.Node.Active = role is not null && LevelTable.CanConvertToSouls(role.level.Value, role.exp.Value);

    static void TransferExp()
    {
        // The request carries no amount: the souls are worked out here for the question alone.
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role)
            Ask(() => $"{Word("是否消耗全部经验,转化为<color=#3AA4D9>魂</color>?")}\n"
                + $"<color=#3AA4D9>{Word($"获得:{role.exp.Value / LevelTable.ExpPerSoul:N0}")}<sprite=54></color>",
                static () => Request(Messages.ExpToSouls));
    }

    protected override Node Build() => Row(btExpTransfer = IconButton("spark-spirit", TransferExp).Hidden());
}
