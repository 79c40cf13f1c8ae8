using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Equipment;

/// <summary>Crafts one kind of item, several times at once if the player wants.</summary>
public sealed partial class CraftDialog : BaseDialog<CraftDialog>
{
    CombineTargetDetail combineTargetDetail = new();

    /// <summary>Whether a crafted item is awaited. The button is disabled until it arrives, but for at most 3 seconds.</summary>
    bool isCrafting;
    int ownedNumber;

    ItemTemplate Product => combineTargetDetail.targetItemTemplate;
    bool AllowsBoundMaterials => tgUseBindingMaterial.IsOn || Product.cantTrade;

    public void ShowCraftDetail(CombineTargetDetail combineTargetDetail)
    {
        (this.combineTargetDetail, isCrafting) = (combineTargetDetail, false);
        craftTimes.Show(1, CombineTargetDetail.MaxTimes);
        Show();
    }

    protected override void SetUp()
    {
        // Crafting changes several lists. The short delay combines these changes into a single update.
        foreach (var type in Enum.GetValues<ItemType>())
            RoleInventoryManager.GetInstance().GetList(type).Bind(this, _ => Later(0.05f, OnInventoryChanged, this));
        StorageBoxManager.GetInstance().storage.Bind(this, _ => Later(0.05f, OnInventoryChanged, this));
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => Later(0.05f, OnInventoryChanged, this));
    }

    protected override void OnShow() => ownedNumber = CountOwned();

    /// <summary>Updates the view after a change of the inventory, with an effect if the item has just been crafted.</summary>
    void OnInventoryChanged()
    {
        if (!Node.Active)
            return;
        var numberBefore = ownedNumber;
        ownedNumber = CountOwned();
        if (isCrafting && ownedNumber > numberBefore)
        {
            isCrafting = false;
            btCraft.IgnoreSecondTap();
            sparks.Burst(ItemUtil.GetInstance().GetRarityColor(Product));
            AudioManager.GetInstance().PlayOnce(SoundLibrary.Find("level-up"));
        }
        Refresh();
    }

    int CountOwned() => RoleInventoryManager.GetInstance().GetTargetItemNum(Product, true);

    /// <summary>Returns what the chosen number of crafts needs: the materials, the rarest first, then the soul stones.</summary>
    List<Material> Materials()
    {
        var recipe = combineTargetDetail;
        var materials = recipe.materialItems.OrderByDescending(static material => material.itemTemplate.rarity)
            .Select(material => new Material(material.itemTemplate, (long)material.requireNum.Value * craftTimes.Number, AllowsBoundMaterials));
        return recipe.cost.Value > 0 ? [.. materials, new Material(Material.SoulStones, (long)recipe.cost.Value * craftTimes.Number)] : [.. materials];
    }

    void OnCraftClick()
    {
        const float AnswerTimeout = 3;
        var inventory = RoleInventoryManager.GetInstance();
        if (inventory.GetList(Product.itemType).Count >= inventory.GetCapacity(Product.itemType))
        {
            Toast("背包空间不足");
            return;
        }
        isCrafting = true;
        RefreshNumber();
        Request(Messages.Craft, new RequestCombineItemV3
        {
            CombineIndex = combineTargetDetail.index.Value, Times = craftTimes.Number, UseBindingMaterial = AllowsBoundMaterials
        });
        Later(AnswerTimeout, () =>
        {
            isCrafting = false;
            Refresh();
        }, btCraft);
    }
}
