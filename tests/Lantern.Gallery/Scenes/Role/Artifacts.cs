/*
 * Prepares a hero's progress with one artifact and shows it in different dialogs.
 * Artifacts.OpenView sends the team, the finished rows, the open row, the progress and the carried
 * materials, and then calls OpenArtifacts, which derived scenes override to show another dialog on
 * the same data. Item and Carried look materials up by name in the shipped data.
 */
using Lantern.Game.Items;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.Shops;
using Proto;

namespace Lantern.Gallery.Scenes.Role;

/// <summary>An artifact with two finished rows and a third in progress. The bag contains materials for more.</summary>
public class Artifacts : HeroScene
{
    protected static ArtifactTemplate Artifact => Shipped.Data.artifactTemplates.Named("走马灯");

    protected override void OpenView()
    {
        // The team's single member has this id too, which makes it the player's own entry and the
        // source of the artifact totals.
        SyncUtils.GetInstance().SetRoleId(1000021);
        Receive(Messages.Team, new TeamData
        {
            TeamMemberValues =
            {
                new TeamMemberValue
                {
                    StateData = Role(1000021, "青松", 14, 42, 45).StateData,
                    SkillData = new(),
                    RoleEquipmentData = new(),
                    RoleArtifactData = new()
                    {
                        CurrentTotalLevel = 4,
                        HunterValue = 40,
                        RoleArtifactValues = { new RoleArtifactValue { StateType = (int)StateType.MaxHp, StateValue = 80 } },
                    },
                },
            },
        });
        Receive(Messages.FinishedArtifactRows, new ArtifactRowInfo { ArtifactIndex = Artifact.index.Value, ArtifactRowValues = { Row(1, 3), Row(2, 1) } });
        // Row 3 goes out in a message of its own, apart from the finished rows 1 and 2, because it
        // already holds 12 pieces of a material but isn't complete.
        var begun = Row(3, 1);
        begun.ArtifactRowItemValues.Add(new ArtifactRowItemValue { Index = Item("白银原石").index.Value, ItemType = 1, Value = 12 });
        Receive(Messages.OpenArtifactRows, new ArtifactRowInfo { ArtifactIndex = Artifact.index.Value, ArtifactRowValues = { begun } });
        Receive(Messages.ArtifactProgress, new ArtifactProgressInfo
        {
            ArtifactProgressValues = { new ArtifactProgressValue { ArtifactIndex = Artifact.index.Value, Progress = 4 } },
        });
        Receive(Messages.CarriedItems, new RoleInventoryItemData { ItemData = { Carried("铁锭", 31), Carried("灵木", 8), Carried("棉花", 99) } });
        OpenArtifacts();
    }

    /// <summary>
    /// Called after the messages, so overrides find the artifact's state and the bag filled. An
    /// override replaces the ArtifactDialog rather than adding to it.
    /// </summary>
    protected virtual void OpenArtifacts() => Open<ArtifactDialog>();

    /// <summary>
    /// The number serves as both id and count, so two materials with the same count would share an
    /// id. Here they are 31, 8 and 99.
    /// </summary>
    static ItemData Carried(string name, int number) =>
        new() { Id = number, ItemIndex = Item(name).index.Value, ItemType = (int)Item(name).itemType, ItemParam = number };

    protected static ItemTemplate Item(string name) => Shipped.Data.itemTemplates.Named(name);

    static ArtifactRowValue Row(int row, int level) => new() { RowIndex = row, CurrentLevel = level };
}

public sealed class ArtifactTitles : Artifacts
{
    protected override void OpenArtifacts() => ArtifactInfoDialog.GetInstance().Show(Artifact);
}

public sealed class ArtifactLevels : Artifacts
{
    protected override void OpenArtifacts() => ArtifactRowInfoDialog.GetInstance().Show(Artifact, Artifact.artifactInfos[0]);
}

/// <summary>The choice of a material to hand in, which can also come from a storage box.</summary>
public sealed class ArtifactMaterial : Artifacts
{
    protected override void OpenArtifacts()
    {
        // Together with the 99 in the bag, the 340 in the box make 439. The 400 passed to the
        // dialog are more than either place holds, but less than both.
        var cotton = new RoleStorageItemValue { ItemId = 1, ItemIndex = Item("棉花").index.Value, ItemType = 1, ItemNumber = 340 };
        Receive(Messages.StorageBox, new RoleStorageData { RoleStorageItemValues = { cotton } });
        // The callbacks do nothing, as the scene ends with the open dialog.
        InventoryItemPickDialog.GetInstance().PickItem(Item("棉花"), 400, static _ => { }, static () => { });
    }
}
