using Lantern.Game.Equipment;

namespace Lantern.Game.Items;

/// <summary>Shows the description of an item, its skills, a link to its contents, and a comparison with the equipment that the hero wears.</summary>
sealed class ItemDetails : Component
{
    ItemTemplate template = new();
    Label txDesc = null!;
    RowList<PieceSkill, PieceSkillRow> skills = null!;
    Button btContents = null!;
    ComparisonView comparison = null!;

    /// <summary>Shows an item, with a note below its description.</summary>
    public void Show(ItemTemplate template, string note = "")
    {
        this.template = template;
        var detail = template.suppliesDetail;
        var piece = template as EquipmentTemplate;
        List<PieceSkill> allSkills =
        [
            .. detail.skillUnlockDetails.Select(static lesson => new PieceSkill(lesson.skillTemplate, lesson.skillLevel)),
            .. piece?.mobSkillDetails.Select(static skill => new PieceSkill(skill.skillTemplate, skill.skillLevel.Value)) ?? [],
        ];
        txDesc.Text = $"{ItemUtil.GetInstance().GetTargetBaseDesc(template)}\n{note}".Trim();
        skills.Show(allSkills);
        skills.Node.Active = allSkills.Count > 0;
        btContents.Node.Active = detail.dropItemValues.Length > 0;
        comparison.Node.Active = false;
        if (piece is not null)
            comparison.Show(piece, new() { ItemParam = -1 });
    }

    protected override Node Build() => Scroll(Column(
        txDesc = Text(),
        skills = Rows<PieceSkill, PieceSkillRow>(Column()),
        btContents = Link("查看内容", () => View<BoxInfoDialog>().Show(template)),
        comparison = Node.Create<ComparisonView>()));
}
