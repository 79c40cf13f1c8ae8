/*
 * Draws a player's hero between two blocks of equipment slots, with the pet in a corner and guild,
 * power and skills below. Show stores the member and refreshes everything from it, leaving
 * equipment to ShowWorn and skills to ShowSkills. The slot views are created once and reused:
 * Build places them in the layout, and later calls only change their contents. The skills button
 * reads the stored member when tapped, so it opens the skills of the player shown last.
 */
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Role;

namespace Lantern.Game.Social;

/// <summary>A player's hero with the pet, the worn equipment on both sides, and more about the player below.</summary>
public sealed class PlayerCard : Component
{
    const float SlotSize = 114;

    /// <summary>
    /// Each side has six types, which fill three rows of two slots. The order here is the order on
    /// screen.
    /// </summary>
    static readonly EquipmentType[] leftTypes = [EquipmentType.MainHands, EquipmentType.SubHands, EquipmentType.Hat, EquipmentType.Armor,
        EquipmentType.Boots, EquipmentType.Gloves];
    static readonly EquipmentType[] rightTypes = [EquipmentType.Necklace, EquipmentType.Ring, EquipmentType.Cloak, EquipmentType.Belt,
        EquipmentType.Amulet, EquipmentType.Earring];

    /// <summary>
    /// Indexed by the number of the EquipmentType, both when filling the slots and when placing
    /// them. The order of this array must therefore match the enum.
    /// </summary>
    readonly EquipmentSlotView[] slots = EquipmentSlotView.CreateAll();
    EncryptionTeamMemberValue member = new();
    HeroFigure figure = null!;
    Image jobIcon = null!;
    StackLayout artifactTitle = null!;
    Image imgArtifact = null!;
    Label txArtifactTitle = null!;
    Label txSoulLevel = null!;
    Label txHunterValue = null!;
    Label txGuild = null!;
    Label txRoleId = null!;
    Label txTopSkills = null!;
    Button btSkills = null!;

    public void Show(EncryptionTeamMemberValue member)
    {
        this.member = member;
        var state = member.origin.StateData;
        figure.SetData(state.JobId, state.SkinIndex);
        jobIcon.Sprite = Icons.OfHero(state.JobId, state.SkinIndex);
        txArtifactTitle.Text = ArtifactTexts.TitleOf(LocalRoleState.Of(state));
        // Hides the whole title row, icon included, when there is no title text.
        artifactTitle.Node.Active = txArtifactTitle.Text != "";
        // An index without a template clears the sprite, so the previous player's artifact doesn't
        // stay.
        imgArtifact.Sprite = ScriptObjectManager.GetInstance().GetArtifactTemplate(state.ArtifactIndex) is { } artifact ? Icons.Get(artifact.sprite) : null;
        txSoulLevel.Text = $"{Word("魂力")}{Colon}{state.UnlockLevel}";
        txHunterValue.Text = $"{Word("狩猎值")}{Colon}{state.AttackPower}";
        // Without a guild the label is emptied instead of showing a bare caption. The name is
        // escaped because it is put into text that may contain tags.
        txGuild.Text = state.GuildName == "" ? "" : $"{Word("公会")}{Colon}{Tags.Escape(state.GuildName)}";
        txRoleId.Text = $"#{state.Id}";
        ShowWorn();
        ShowSkills();
    }

    void ShowWorn()
    {
        // Clears all slots first, because the data lists worn items only and an empty slot would
        // otherwise keep the previous player's item.
        foreach (var slot in slots)
            slot.Clear();
        // A type number outside the array yields null and is skipped instead of throwing.
        foreach (var worn in member.encryptionRoleEquipmentData.encryptionRoleEquipmentValues)
            slots.ElementAtOrDefault(worn.equipmentType)?.SetData(worn.encryptionItemData, EquipmentShowType.OthersEquipment);
        // Runs after the loop and has the last word on whether the pet slot is visible: an index
        // of 0 hides it.
        slots[(int)EquipmentType.Pet].Node.Active = member.GetPetIndex() > 0;
    }

    void ShowSkills()
    {
        // The skill data can be null. The button is then hidden, as it is for an empty list, so
        // the incomplete count text below isn't seen.
        var skills = member.origin.SkillData?.RoleSkillValues;
        btSkills.Node.Active = skills is { Count: > 0 };
        // Counts the skills that have reached exactly the top level, so three of them end the text
        // with "x3".
        txTopSkills.Text = $"Lv.{SkillTemplate.TopLevel} x{skills?.Count(static skill => skill.SkillLearnLevel == SkillTemplate.TopLevel)}";
    }

    /// <summary>
    /// Two slots of 114 and one gap give the width, 228 plus the gap. The box around the hero is as
    /// high as three such rows with their two gaps, so the number of types per side and that height
    /// must change together.
    /// </summary>
    GridLayout Slots(EquipmentType[] types) => Grid(2, SlotSize, [.. types.Select(slot => slots[(int)slot].Node)]).Width(2 * SlotSize + Theme.SmallGap);

    protected override Node Build() => Column(
        artifactTitle = Row(imgArtifact = Icon("", 38), (txArtifactTitle = Text("", 30)).Bold()).Spacing(12).Aligned(Align.Center, Align.Center),
        Row(
            Slots(leftTypes),
            Layer((figure = Node.Create<HeroFigure>()).Stretch(new Insets(Theme.Gap)), jobIcon = Icon("", 40).Pin(0, 0, 12, 12),
                slots[(int)EquipmentType.Pet].Size(84, 84).Pin(1, 0, -12, 12))
                .Height(3 * SlotSize + 2 * Theme.SmallGap).GrowX().Background(Theme.FigureBox),
            Slots(rightTypes)).Spacing(12),
        Row(
            Column(
                Row((txSoulLevel = Text("", Theme.BodyText, Theme.Gold)).Bold().OneLine().GrowX(),
                    (txHunterValue = Text("", Theme.BodyText, Theme.Gold)).Bold().OneLine().Right()),
                Row((txGuild = Text("", Theme.BodyText)).OneLine().GrowX(), txRoleId = Muted().OneLine().Right())).Spacing(4).GrowX(),
            btSkills = Button(
                Row(Icon("spell-book", 44),
                    Column(Text("技能", Theme.SmallText).Bold().OneLine(), txTopSkills = Text("", 22, Theme.Gold).Bold().OneLine()).Spacing(0)).Spacing(12)
                    .Padding(new Insets(Theme.Gap, 0)).Height(Theme.TouchSize),
                () => View<BoxInfoDialog>().Show(member.origin.SkillData))).Spacing(Theme.Gap)
            .Padding(new Insets(Theme.Margin, 12, 12, 12)).Background(Theme.Card)).Spacing(Theme.Margin);
}
