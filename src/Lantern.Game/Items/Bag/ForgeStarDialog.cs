using Lantern.Game.Equipment;

namespace Lantern.Game.Items;

/// <summary>Shows the bonuses for forge stars. Each forge level of worn equipment above the safe levels, which never fail, is a star.</summary>
public sealed class ForgeStarDialog : BaseDialog<ForgeStarDialog>
{
    protected override Node Build()
    {
        var rows = Rows<ForgeStars, UiForgeStarItem>(Column().Spacing(Theme.SmallGap));
        RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Bind(rows, worn =>
        {
            var stars = new int[ForgeStarManager.Rarities];
            foreach (var item in worn)
                if (ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex) is { } piece)
                    ForgeStarManager.AddStars(piece, item, stars);
            rows.Show(stars.Select(static (number, rarity) => new ForgeStars((Rarity)rarity, number)));
        });
        return Window("强化星级", Muted("强化超过安全等级的每一级都是一颗星,高品质的星也算进低品质。").Centered(), rows.Awaits(RoleEquipmentManager.GetInstance().GetRoleEquipmentData()));
    }
}

sealed record ForgeStars(Rarity Rarity, int Number);

/// <summary>The stars of one rarity, with the current bonus and the next one.</summary>
sealed class UiForgeStarItem : ListRow<ForgeStars>
{
    Label txStarValue = null!;
    Label txName = null!;
    Label txState = null!;
    Label txNext = null!;

    protected override void Show(ForgeStars stars)
    {
        var (levels, util) = (ForgeStarManager.GetInstance(), ItemUtil.GetInstance());
        txName.Text = util.GetRarityName(stars.Rarity);
        txStarValue.Text = $"★{stars.Number}";
        txName.Color = txStarValue.Color = util.GetRarityColor(stars.Rarity);
        txState.Text = StatesOf(levels.GetValue(stars.Rarity, stars.Number));
        var next = levels.GetNextValue(stars.Rarity, stars.Number);
        txNext.Text = next is null ? "" : $"★{next.value}: {StatesOf(next)}";
        txState.Node.Active = txState.Text != "";
        txNext.Node.Active = txNext.Text != "";
    }

    static string StatesOf(StarItemValue? level) =>
        string.Join(Word(","), level?.states.Select(static state => ItemUtil.GetInstance().GetStateString(state.key, state.value.Value)) ?? []);

    protected override Node Build() => Row(
        Column((txStarValue = Text("", 36)).Bold(), (txName = Text("", Theme.SmallText)).OneLine()).Spacing(0).Width(170),
        Column(txState = Text(), txNext = Muted("", Theme.SmallText)).Spacing(4).GrowX()).Padding(new Insets(Theme.Margin, 12)).On(Theme.Card);
}
