/*
 * Builds the hero's state page and fills it with the role's data. Build creates the nodes and
 * stores those that change in fields, so it has to run before the Show methods, which Refresh
 * calls in turn with the current role and its job. The plus and minus buttons of an AttributeRow
 * report to OnAddState, which changes assignedPoints and refreshes the page, so the rows keep no
 * count of their own. Points stay in assignedPoints until OnOk sends them or OnCancel sets them to
 * 0.
 */
using Lantern.Game.Combat;
using Lantern.Game.Items;

namespace Lantern.Game.Role;

public sealed partial class RoleStatePanel
{
    /// <summary>
    /// Build assigns these fields inside its layout expression; they are null until it has run.
    /// </summary>
    HeroFigure figure = null!;
    Label txRoleName = null!;
    Label txRoleId = null!;
    Label txLevel = null!;
    Label txSoulLevel = null!;
    Label txHunterValue = null!;
    Label txTitle = null!;
    Label txPoints = null!;
    Label txSpecialPoints = null!;
    RowList<AttributeLine, AttributeRow> attributeRows = null!;
    StackLayout confirmRow = null!;
    CostRow soulLevelRow = null!;
    RowList<SharedSkill, SharedSkillRow> sharedSkillRows = null!;

    void ShowIdentity(LocalRoleState role, JobTemplate job)
    {
        figure.SetData(role.job.Value, role.skinIndex.Value);
        txRoleName.Text = role.name;
        txRoleId.Text = $"{job.GetName()}  #{role.id}";
        txTitle.Text = ArtifactTexts.TitleOf(role);
        // Without a title the label is switched off, so it leaves no empty line above the button.
        txTitle.Node.Active = txTitle.Text != "";
        txLevel.Text = $"{Word("等级")} <b>{role.level}</b>";
        txSoulLevel.Text = $"{role.unlockLevel}";
        txHunterValue.Text = $"{role.attackPower}";
    }

    /// <summary>
    /// Computes every number from the role and assignedPoints, so a repeated call gives the same
    /// result. A special point can go on any attribute, but a general one only on those up to
    /// Intelligence. With 2 general and 0 special points left, the plus of mana and constitution is
    /// therefore disabled.
    /// </summary>
    void ShowAttributes(LocalRoleState role, JobTemplate job)
    {
        // These are the points left after subtracting the unconfirmed ones; the call without an
        // argument below ignores those.
        var (general, special) = role.PointsLeft(assignedPoints);
        // The total includes the special points: 3 general and 2 special ones give 5(+2).
        txPoints.Text = special > 0 ? $"{general + special}(<color=#F9D832>+{special}</color>)" : $"{general + special}";
        // The label keeps its line until the points are confirmed. Otherwise the rows below would move up, and the next quick tap on a plus would hit the
        // confirm button.
        txSpecialPoints.Node.Active = role.PointsLeft() is (_, > 0);
        // Goes blank once the special points are used up, even while the label itself is still
        // active.
        txSpecialPoints.Text = special > 0 ? Word($"其中 (+{special}) 也能加在精神和体质上") : "";
        // StateType lists strength, dexterity and intelligence in the order of DamageElementType, followed by mana and constitution.
        attributeRows.Show(LocalRoleState.attributes.Select(attribute => new AttributeLine(attribute, ValueOf(role, job, attribute), assignedPoints[attribute],
            special > 0 || (general > 0 && attribute <= StateType.Intelligence), attribute == StateType.Strength + (int)job.attackDamageElementType)));
        // A plain sum is enough because the minus button is disabled at 0, so no negative entry
        // can cancel out a positive one.
        confirmRow.Node.Active = assignedPoints.Values.Sum() > 0;
    }

    /// <summary>
    /// Shows either the price of the next soul level or, in red, the reason why it can't be raised.
    /// Too little money is no refusal here: the button stays enabled, and RaiseSoulLevel then sends
    /// the request for paying with stones.
    /// </summary>
    void ShowSoulLevel(LocalRoleState role)
    {
        var cost = Price.Of(LevelTable.GetSoulLevelCost(role.unlockLevel.Value));
        // RaiseSoulLevel makes the same check with the same arguments, so keep both alike, or the
        // text and the effect of a tap will disagree.
        var refusal = LevelTable.SoulLevelRefusal(role.unlockLevel.Value, role.level.Value);
        soulLevelRow.Show($"{Word("魂力")} {role.unlockLevel}", refusal is null
            ? $"<color=#{cost.Color}>{cost.Icon}{Word("消耗")}{Colon}{cost.Amount:N0}</color>({cost.Owned:N0})"
            : $"<color=#f33>{refusal}</color>", refusal is null, cost.Money);
    }

    /// <summary>Creates a button with a name and a value. A tap explains what raises the value.</summary>
    static Button ValueButton(string name, Label value, Action explain) => Pressable(
        Row(Muted(name, Theme.SmallText).OneLine().GrowX(), value.Bold().OneLine()).Spacing(Theme.SmallGap)
            .Padding(new Insets(Theme.Gap, 0)).Height(64).Background(Theme.Card), explain).GrowX();

    /// <summary>
    /// Fields are assigned in the middle of the expression, so moving a node also moves its
    /// assignment. The button for the soul level has RaiseSoulLevel as its handler for the disabled
    /// state too; a tap then shows the refusal as a toast.
    /// </summary>
    protected override Node Build() => Page("状态", Scroll(Column(
            Row(
                Layer((figure = Node.Create<HeroFigure>()).Stretch(new Insets(12, 16))).Size(300, 350).Background(Theme.FigureBox),
                Column(
                    Row((txRoleName = Text("", 40)).Verbatim().Bold().OneLine().GrowX(), IconButton("scroll-quill", Open<ChangeNameDialog>).Named("Rename"))
                        .Padding(new Insets(0, 0, -IconButtonInset, 0)),
                    txRoleId = Muted("", Theme.SmallText),
                    txLevel = Text("", 32, Theme.Gold),
                    Row(ValueButton("魂力", txSoulLevel = Text(), Explanations.SoulLevel), ValueButton("狩猎值", txHunterValue = Text(), Explanations.HunterValue))
                        .Spacing(Theme.SmallGap),
                    txTitle = Text("", 30).Bold(),
                    Button("详细属性", static () => View<CombatInfoDialog>().Show(PlayerRoleUtil.GetInstance().GetCombat()))).GrowX()).Spacing(Theme.Margin),
            Card(
                Row(Heading("属性点").GrowX(), (txPoints = Text("", 40, Theme.Gold)).Bold()),
                txSpecialPoints = Muted("", Theme.SmallText),
                attributeRows = Rows<AttributeLine, AttributeRow>(Column().Spacing(0)),
                confirmRow = Row(Button("取消", OnCancel), PrimaryButton("确定", OnOk).Guides(GuideEvent.SpendPoints, 2))),
            Column(soulLevelRow = CostRow(Button("提升", RaiseSoulLevel).WhenDisabled(RaiseSoulLevel).Guides(GuideEvent.RaiseSoul, 1).PausesAfterTap()
                    .Marked(NotifyManager.GetInstance().canRaiseSoulLevel)),
                Muted("魂力决定技能能练多高,也决定你能走多远。", Theme.SmallText).Centered()).Spacing(Theme.SmallGap),
            sharedSkillRows = Rows<SharedSkill, SharedSkillRow>(Column().Spacing(12))).Spacing(Theme.Margin)));
}

/// <summary>
/// An attribute: its value, the points assigned but not confirmed, whether another point can be added, and whether the job's attacks are based on it.
/// </summary>
sealed record AttributeLine(StateType State, int Value, int Added, bool CanAdd, bool IsMain);

/// <summary>
/// Draws one attribute and passes taps on to the panel. The panel answers with a refresh that hands
/// the row a new line, so nothing here has to be updated after a tap.
/// </summary>
sealed class AttributeRow : ListRow<AttributeLine>
{
    Label txName = null!;
    Label txUse = null!;
    Label txValue = null!;
    Button btSub = null!;
    Button btAdd = null!;

    protected override void Show(AttributeLine line)
    {
        txName.Text = $"{EnumUtil.GetInstance().Enum2Name(line.State)}{(line.IsMain ? " ★" : "")}";
        txName.Color = line.IsMain ? Theme.Gold : Theme.Paper;
        txUse.Text = Word(UseOf(line.State));
        // The large number is what the attribute will be after confirming: a value of 20 with 3
        // points added reads 23(20+3).
        txValue.Text = line.Added > 0
            ? $"<color=#FFCB33>{line.Value + line.Added}</color>({line.Value}<color=#FFCB33>+{line.Added}</color>)"
            : $"{line.Value}";
        // Only unconfirmed points can be taken back, which keeps the entry in assignedPoints from
        // going below 0.
        btSub.Interactable = line.Added > 0;
        // The panel decides this anew after each tap, so the plus is disabled as soon as no
        // suitable point is left.
        btAdd.Interactable = line.CanAdd;
    }

    /// <summary>
    /// Constitution takes the default branch, and so would any attribute added to StateType later.
    /// </summary>
    static string UseOf(StateType state) => state switch
    {
        StateType.Strength => "近战攻击,减伤",
        StateType.Dexterity => "远程攻击,暴击和闪避",
        StateType.Intelligence => "魔法攻击",
        StateType.Mana => "魔力与魔力恢复",
        _ => "生命与生命恢复",
    };

    void Add(int points) => View<RoleStatePanel>().OnAddState(Item.State, points);

    /// <summary>
    /// The guide gets a function because the main attribute depends on Item, which changes with the
    /// line shown. This is step 1 of SpendPoints; the confirm button is step 2.
    /// </summary>
    protected override Node Build() => Row(
        Column(txName = Text("", 30).Bold(), txUse = Muted("", 22).OneLine()).Spacing(0).GrowX(),
        txValue = Text("", 34).Bold().Right(),
        btSub = IconButton("minus", () => Add(-1)).Repeating(),
        btAdd = IconButton("plus", () => Add(1)).Repeating().Guides(() => Item.IsMain ? GuideEvent.SpendPoints : 0, 1)).Spacing(4)
        .Padding(new Insets(0, 0, -IconButtonInset, 0));
}
