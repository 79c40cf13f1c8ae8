/*
 * Counts the forge stars of the worn equipment by rarity and shows a row for each rarity, with the
 * bonus reached and the next one. The binding in Build recounts whenever the worn equipment
 * changes: ForgeStarManager.AddStars fills an array, and each entry becomes a ForgeStars record.
 * The row then looks up its bonuses itself, from the rarity and the number.
 */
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
            // The index is the rarity. The calls of AddStars below share the array, so each
            // recount needs a new one that starts at zero. Worn items without a template add
            // nothing.
            var stars = new int[ForgeStarManager.RarityCount];
            foreach (var item in worn)
                if (ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex) is { } piece)
                    ForgeStarManager.AddStars(piece, item, stars);
            rows.Show(stars.Select(static (number, rarity) => new ForgeStars((Rarity)rarity, number)));
        });
        return Window("强化星级", Muted("强化超过安全等级的每一级都是一颗星,高品质的星也算进低品质。").Centered(), rows.Awaits(RoleEquipmentManager.GetInstance().GetRoleEquipmentData()));
    }
}

sealed record ForgeStars(Rarity Rarity, int Number);

/// <summary>Row for one rarity: the stars of all pieces of this or a higher rarity, with the current bonus and the next one.</summary>
sealed class UiForgeStarItem : ListRow<ForgeStars>
{
    Label txStars = null!;
    Label txName = null!;
    Label txBonus = null!;
    Label txNextBonus = null!;

    protected override void Show(ForgeStars stars)
    {
        var (manager, util) = (ForgeStarManager.GetInstance(), ItemUtil.GetInstance());
        txName.Text = util.GetRarityName(stars.Rarity);
        txStars.Text = $"★{stars.Number}";
        txName.Color = txStars.Color = txBonus.Color = util.GetRarityColor(stars.Rarity);
        txBonus.Text = BonusText(manager.GetValue(stars.Rarity, stars.Number));
        // Null means that no further bonus follows, which leaves the text empty and so hides the
        // label below.
        var next = manager.GetNextValue(stars.Rarity, stars.Number);
        txNextBonus.Text = next is null ? "" : $"★{next.value}{Colon}{BonusText(next)}";
        txBonus.Node.Active = txBonus.Text != "";
        txNextBonus.Node.Active = txNextBonus.Text != "";
    }

    /// <summary>
    /// Returns an empty text for null or for a level without states. Show relies on this to hide
    /// the label.
    /// </summary>
    static string BonusText(StarItemValue? level) =>
        string.Join(Word(","), level?.states.Select(static state => ItemUtil.GetInstance().GetStateString(state.key, state.value.Value)) ?? []);

    protected override Node Build() => Row(
        Column((txStars = Text("", 36)).Bold(), (txName = Text("", Theme.SmallText)).OneLine()).Spacing(0).Width(170),
        Column(txBonus = Text(), txNextBonus = Muted("", Theme.SmallText)).Spacing(4).GrowX()).Padding(new Insets(Theme.Margin, 12)).Background(Theme.Card);
}
