using Lantern.Game.Combat;
using Lantern.Game.Items;

namespace Lantern.Game.Role;

public sealed partial class RoleStatePanel
{
    HeroFigure figure = null!;
    Label txRoleName = null!;
    Label txRoleId = null!;
    Label txLevel = null!;
    Label txAbility = null!;
    RowList<AttributeLine, AttributeRow> states = null!;
    StackLayout decision = null!;
    Offer btUnlockLevel = null!;
    Button btSkill = null!;
    ItemSlot skillIcon = null!;
    Label txSkillTitle = null!;
    Label txSkillDesc = null!;
    Label txLevelUpRequire = null!;

    void ShowWho(LocalRoleState role, JobTemplate job)
    {
        figure.SetData(role.job.Value, role.skinIndex.Value);
        txRoleName.Text = role.name;
        txRoleId.Text = $"{job.GetName()}  #{role.id}   {ArtifactTexts.TitleOf(role)}";
        txLevel.Text = $"{Word("等级")} <b>{role.level}</b>   {Word("魂力")} <b>{role.unlockLevel}</b>";
    }

    void ShowAttributes(LocalRoleState role, JobTemplate job)
    {
        var (general, special) = PointsLeft(role);
        txAbility.Text = special > 0 ? $"{general + special}<color=#F9D832>(+{special})</color>" : $"{general + special}";
        states.Show(attributes.Select(attribute => new AttributeLine(attribute, ValueOf(role, job, attribute), _addPoint[attribute],
            special > 0 || (general > 0 && attribute <= StateType.Intelligence))));
        decision.Node.Active = _addPoint.Values.Sum() > 0;
    }

    void ShowSoul(LocalRoleState role)
    {
        var cost = Price.Of(LevelTable.GetSoulLevelCost(role.unlockLevel.Value), role.soulExp.Value, RoleInventoryManager.GetInstance().GetSpriteStoneNum());
        var limit = SoulLimit(role);
        btUnlockLevel.Show($"{Word("魂力")} {role.unlockLevel}", limit is null ? cost.WithHeld() : $"<color=#f33>{limit}</color>", limit is null);
    }

    void ShowShared(LocalRoleState role, JobTemplate job)
    {
        btSkill.Node.Active = job.shareSkills.Count > 0;
        if (job.shareSkills is not [var skill, ..])
            return;
        var reached = skill.learnLevels.TakeWhile(level => level.Value <= role.level.Value).Count();
        var shown = Math.Max(reached, 1);
        (_shareSkillTemplate, _shareSkillLevel) = (skill, reached);
        skillIcon.Sprite = Icons.Get(skill.sprite);
        txSkillTitle.Text = $"Lv.{shown} {skill.GetName()}";
        txSkillDesc.Text = SkillTexts.Effect(skill, shown);
        txLevelUpRequire.Text = reached == skill.learnLevels.Length ? Word("已满级")
            : $"{Word(reached == 0 ? "等级需求" : "升级需求")}:Lv.{skill.learnLevels[reached]}";
    }

    protected override Node Build()
    {
        (skillIcon = ItemSlot(96)).Color = Theme.Gold;
        return Page("状态", Scroll(Column(
            Row(
                Press(Layer((figure = Node.Create<HeroFigure>()).Stretch(new Insets(12, 16)), Icon("kimono", 40, Theme.Paper).Pin(1, 0, -12, 12)).Size(250, 280).On(Theme.SmallStage).Named("Skin"), ChangeSkin),
                Column(
                    Row((txRoleName = Text("", 40)).Plain().Bold().OneLine().GrowX(), IconButton("scroll-quill", Open<ChangeNameDialog>).Named("Rename")),
                    txRoleId = Muted("", Theme.SmallText),
                    txLevel = Text("", 30, Theme.Gold),
                    Button("详细属性", static () => CombatInfoDialog.GetInstance().Show(PlayerRoleUtil.GetInstance().GetCombatModule()))).GrowX()).Spacing(Theme.Margin),
            Card(
                Row(Heading("属性点").GrowX(), (txAbility = Text("", 40, Theme.Gold)).Bold()),
                states = Rows<AttributeLine, AttributeRow>(Column().Spacing(0)),
                decision = Row(Button("取消", OnCancel), PrimaryButton("确定", OnOk))),
            Column(btUnlockLevel = Offer(Button("提升", RaiseSoul)), Muted("魂力决定技能能练多高,也打开更远的地方。", Theme.SmallText).Centered()).Spacing(Theme.SmallGap),
            btSkill = Button(Row(
                skillIcon,
                Column(Row(txSkillTitle = Text("", 30).Bold().GrowX(), txLevelUpRequire = Text("", Theme.SmallText, Theme.Jade)), txSkillDesc = Muted()).Spacing(4).GrowX())
                .Padding(Theme.Gap), () => SkillIntroDialog.GetInstance().Show(_shareSkillTemplate, _shareSkillLevel))).Spacing(Theme.Margin)));
    }
}

/// <summary>One attribute: what it is worth, the points that are still to be confirmed, and whether it can take another.</summary>
sealed record AttributeLine(StateType State, int Value, int Added, bool CanAdd);

sealed class AttributeRow : ListRow<AttributeLine>
{
    Label txName = null!;
    Label txUse = null!;
    Label txValue = null!;
    Button btSub = null!;
    Button btAdd = null!;

    protected override void Show(AttributeLine line)
    {
        txName.Text = EnumUtil.GetInstance().Enum2Name(line.State);
        txUse.Text = Word(UseOf(line.State));
        txValue.Text = line.Added > 0 ? $"<color=#FFCB33>{line.Value + line.Added}</color>\n<size=22>{line.Value}<color=#FFCB33>+{line.Added}</color></size>" : $"{line.Value}";
        btSub.Interactable = line.Added > 0;
        btAdd.Interactable = line.CanAdd;
    }

    static string UseOf(StateType state) => state switch
    {
        StateType.Strength => "近战攻击,减伤",
        StateType.Dexterity => "远程攻击,暴击和闪避",
        StateType.Intelligence => "魔法攻击",
        StateType.Mana => "魔力和它的恢复",
        _ => "生命和它的恢复",
    };

    void Add(int points) => View<RoleStatePanel>().OnAddState(Item.State, points);

    protected override Node Build() => Row(
        Column(txName = Text("", 30).Bold(), txUse = Muted("", 22).OneLine()).Spacing(0).GrowX(),
        txValue = Text("", 34).Bold().Right(),
        btSub = IconButton("minus", () => Add(-1)).Repeating(),
        btAdd = IconButton("plus", () => Add(1)).Repeating()).Spacing(4);
}
