using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>Lets the player choose one of the arenas.</summary>
public sealed class ArenaChooseTypeDialog : BaseDialog<ArenaChooseTypeDialog>
{
    RowList<FightCard, FightRow> arenas = null!;

    /// <summary>Opens the dialog, if the role may fight in at least one of the arenas.</summary>
    public static void Enter()
    {
        if (RoleManager.GetInstance().CheckCurrentRoleUnlockLevel(ArenaRules.MinDuelSoulLevel))
            Open<ArenaChooseTypeDialog>();
    }

    protected override void Refresh()
    {
        var role = RoleManager.GetInstance().GetCurrentLocalRoleState() ?? new();
        var hero = PosterFigure.Hero(role.job.Value, role.skinIndex.Value);
        arenas.Show(
        [
            CardOf<ArenaSingleDialog>(ArenaStages.Job, "职业竞技", "同一门功夫,看谁更高明。", ArenaRules.MinArenaSoulLevel, [hero], [hero with { IsShadow = true }]),
            CardOf<ArenaTeamDialog>(ArenaStages.Team, "组队竞技", "四个人,一条心。", ArenaRules.MinArenaSoulLevel,
                [hero, PosterFigure.Hero(3, 0), PosterFigure.Hero(5, 0), PosterFigure.Hero(11, 0)], UnknownFoes),
            CardOf<PkDialog>(ArenaStages.Duel, "积分对决", "月下过招,点到为止。", ArenaRules.MinDuelSoulLevel, [hero], [UnknownFoes[2]]),
        ]);
    }

    /// <summary>
    /// Silhouettes for opponents that aren't known yet. Three of their jobs are those of the party in <see cref="Refresh"/>, so that
    /// fewer figures have to be painted.
    /// </summary>
    internal static PosterFigure[] UnknownFoes => [.. new[] { 5, 11, 3, 4 }.Select(static job => PosterFigure.Hero(job, 0) with { IsShadow = true })];

    FightCard CardOf<T>(MapModuleTemplate stage, string name, string description, int soulLevel, IReadOnlyList<PosterFigure> heroes,
        IReadOnlyList<PosterFigure> foes) where T : BaseView, new() =>
        new(stage, Word(name), Word(description), () =>
        {
            if (!RoleManager.GetInstance().CheckCurrentRoleUnlockLevel(soulLevel))
                return;
            Hide();
            Open<T>();
        })
        {
            Heroes = heroes,
            Foes = foes,
            Condition = FightCard.SoulLevelCondition(soulLevel),
            OpensWhenLocked = true,
        };

    protected override Node Build() => Page("竞技", (arenas = Rows<FightCard, FightRow>(Column().Spacing(Theme.Gap))).GrowY());
}
