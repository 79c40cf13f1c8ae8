/*
 * Builds and fills the panel that describes a place on the map. Build creates the controls and
 * stores them in the fields, so it has to run before anything else here. ShowPlace then fills what
 * depends on the place alone, while RefreshForHero fills the requirements, income, rides and main
 * button. The nested row classes each draw one entry of a list: their Build makes the controls of
 * a row and their Show puts an item into them.
 */
using Lantern.Game.Combat.Show;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;

namespace Lantern.Game.World;

public sealed partial class MapNodeInfoDialog
{
    const float StageHeight = 250, DropSize = 84;
    const int DropColumns = 10;

    /// <summary>
    /// Derived from Theme.Button, so a chosen ride differs from the others only in its lower fill
    /// and its border.
    /// </summary>
    static readonly PanelStyle chosenStyle = Theme.Button with { FillBottom = Theme.Azure.WithAlpha(0.4f), Border = Theme.Azure, BorderWidth = 3 };

    /// <summary>Whether monsters and drops are hidden, to show more of the map.</summary>
    bool isFolded;

    Button btShowHide = null!;
    Label txName = null!;
    Label txDesc = null!;
    Label txLevel = null!;
    Label txRequirements = null!;
    Label txStones = null!;
    Label txSouls = null!;
    Label txExp = null!;
    Label txKills = null!;
    StackLayout noExpNote = null!;
    Label txGo = null!;
    Button btGo = null!;
    Button btExplain = null!;
    StackLayout stage = null!;
    StackLayout incomePart = null!;
    ScrollView dropPanel = null!;
    StackLayout boxPanel = null!;
    RowList<MonsterTemplate, MobView> mobList = null!;
    RowList<ItemTemplate, DropCell> dropList = null!;
    RowList<ItemTemplate, DropCell> boxList = null!;
    RowList<TransInfo, UiTransItem> rideList = null!;

    void ShowPlace(MapNodeTemplate place)
    {
        // The texts are set first because they apply to peaceful places too, which leave the
        // method early.
        txName.Text = place.GetName();
        txDesc.Text = place.GetGlobalDesc();
        // A monster that appears in several turns is listed once, because the templates of all
        // turns are merged before duplicates are dropped. The lowest rarity comes first.
        var mobs = place.spawnDetail.turnValues.SelectMany(static turn => turn.mobInfoValues).Select(static mob => mob.monsterTemplate).Distinct()
            .OrderBy(static mob => mob.rarity).ToList();
        var treasure = place.GetTreasure();
        // Visibility is worked out from the counts and isFolded together, so unfolding doesn't
        // bring up a stage or drop list for a place without monsters.
        stage.Node.Active = dropPanel.Node.Active = mobs.Count > 0 && !isFolded;
        boxPanel.Node.Active = treasure.Count > 0 && !isFolded;
        txLevel.Node.Active = btShowHide.Node.Active = mobs.Count > 0;
        if (mobs.Count == 0)
            return;
        // Min and Max throw on an empty list, so this must stay below the return for places
        // without monsters.
        var (lowest, highest) = (mobs.Min(static mob => mob.level.Value), mobs.Max(static mob => mob.level.Value));
        // Levels 12, 14 and 15 give "Lv.12~15"; if all monsters are level 12, the text is "Lv.12".
        txLevel.Text = lowest == highest ? $"Lv.{lowest}" : $"Lv.{lowest}~{highest}";
        var template = place.mapModuleTemplate;
        // The stage takes its colours from the scenery of the place: the sky moved 30% towards the
        // ground colour, and below it the ground moved 35% towards night. The with expression
        // makes a copy, so the shared Theme.FigureBox stays as it is.
        stage.Background(Theme.FigureBox with
        {
            Fill = Color.Lerp(template.sky, template.ground, 0.3f), FillBottom = Color.Lerp(template.ground, Theme.Night, 0.35f), GlowSize = 0
        });
        mobList.Show(mobs);
        dropList.Show(place.GetDrops());
        boxList.Show(treasure);
    }

    /// <summary>
    /// Folds or unfolds the details by running ShowPlace again, which recalculates what is visible.
    /// Show(MapNodeTemplate) doesn't reset isFolded, so the choice carries over to the next place.
    /// </summary>
    void ToggleDetails()
    {
        isFolded = !isFolded;
        // A vertical scale of -1 mirrors the chevron, so one icon serves both states.
        btShowHide.Node.GetComponentInChildren<Image>()!.Node.Scale = new(1, isFolded ? -1 : 1);
        ShowPlace(Place!);
    }

    protected override Node Build()
    {
        txName = Text("", 40, Theme.Gold).Bold().OneLine(28);
        txLevel = Text("", 30).Bold().OneLine();
        txDesc = Muted("", 24);
        txRequirements = Muted("", 24).OneLine(16).Right();
        stage = Row(mobList = Rows<MonsterTemplate, MobView>(Row().Aligned(Align.Start, Align.Stretch).GrowX())).Aligned(Align.Start, Align.Stretch)
            .Padding(new Insets(Theme.Margin, 40, 40, Theme.SmallGap)).Height(StageHeight).Background(Theme.FigureBox);
        dropPanel = Scroll(dropList = Rows<ItemTemplate, DropCell>(DropSize, "", DropColumns)).Height(DropSize * 2 + Theme.SmallGap);
        var boxes = Scroll(boxList = Rows<ItemTemplate, DropCell>(DropSize, "", DropColumns - 1)).GrowX();
        // The drop list has a fixed height, but this one is only capped at two rows of cells and
        // the gap between them, so a single row of treasure needn't take the space of two.
        boxes.Node.Rect!.MaxHeight = DropSize * 2 + Theme.SmallGap;
        // The chest icon fills a square of DropSize, which is why the list beside it has one
        // column fewer than the drop list.
        boxPanel = Row(Row(Icon("locked-chest", 52, Theme.Gold)).Aligned(Align.Center, Align.Center).Size(DropSize, DropSize), boxes)
            .Aligned(Align.Start, Align.Start);
        incomePart = Row(
            Muted("离线收益", 24), ServiceDays.Of(VipTypes.VIPOffLineHunter, SuppliesSpecialEffect.VipCard)
                .ShownWhile(VipManager.GetInstance().Watch(VipTypes.VIPOffLineHunter), static days => days > 0),
            Row(Income(TextIcons.SoulStone, Theme.Jade, out txStones), Income(TextIcons.Soul, Theme.Soul, out txSouls), Income("upgrade", Theme.Jade, out txExp),
                Income("death-skull", Theme.MutedPaper, out txKills), Muted("/小时", 24).OneLine()).Aligned(Align.End, Align.Center).GrowX());
        // The guide event is chosen by a function because Place changes while the button remains.
        // A null Place doesn't match the pattern and counts as the village goal, like a peaceful
        // place.
        btGo = PrimaryButton(txGo = Text(), Go).Guides(() => Place is { IsPeaceful: false } ? GuideEvent.Travel : NewbieGuideManager.FirstVillageGoal, 3);
        // This layer covers the whole button and takes the tap that should explain an obstacle.
        // RefreshButton activates it only while the button itself can't be used, otherwise it
        // would be in the way of Go.
        btGo.Node.Add(btExplain = Pressable(Layer().Stretch(), Explain).Named("Why"));
        return Layer(Column(
            Column(Row(txName.GrowX(), txLevel, btShowHide = IconButton("chevron-down", ToggleDetails)).Padding(new Insets(0, 0, -IconButtonInset, 0)),
                Row(txDesc.GrowX(), Pressable(txRequirements, Explain)).Aligned(Align.Start, Align.Start)).Spacing(4),
            stage,
            dropPanel,
            boxPanel,
            noExpNote = Row(Icon("upgrade", 32, Theme.Amber), Text("这里再也学不到什么:没有经验。", 24, Theme.Amber).GrowX()),
            incomePart,
            rideList = Rows<TransInfo, UiTransItem>(Row()),
            Lobby.ActionBar(Lobby.SmallButton("dungeon-gate", "地牢", Open<DungeonListDialog>),
                Lobby.SmallButton("dragon-head", "首领", static () => MapBosses.GetInstance().OpenList()), btGo))
                .Padding(new Insets(32, 24, 32, 32)).Background(Theme.Window)
            .Width(UiRoot.ColumnWidth - 2 * Theme.Margin).Pin(0.5f, 0, 0, Theme.Margin)).Stretch();
    }

    /// <summary>
    /// The amount must stay a direct child of this row: ShowAmount hides the parent of the label,
    /// and thereby the icon as well, when the income is 0.
    /// </summary>
    static StackLayout Income(string icon, Color color, out Label amount) => Row(Icon(icon, 32, color), amount = Text("", 26).Bold().OneLine()).Spacing(6);

    /// <summary>A kind of monster, drawn as on the stage.</summary>
    sealed class MobView : ListRow<MonsterTemplate>
    {
        FigureView figure = null!;
        Label txMob = null!;

        protected override void Show(MonsterTemplate monster)
        {
            figure.Look = monster.combatModuleTemplate;
            txMob.Text = ItemUtil.GetInstance().GetRarityColorString(monster.rarity, monster.GetName());
        }

        protected override Node Build()
        {
            // The figure is a component on a layer that grows, so it gets the height that the name
            // below it leaves.
            var body = Layer().GrowY();
            figure = body.Node.AddComponent<FigureView>();
            // The preferred width is the same for all, so that a long name doesn't take space from the other figures.
            return Column(body, txMob = Text("", 24).Bold().Centered().OneLine(16).Outlined()).Spacing(4).Width(1).GrowX();
        }
    }

    /// <summary>
    /// A cell for both the drops and the treasure, with the slot centred in it.
    /// </summary>
    sealed class DropCell : ListRow<ItemTemplate>
    {
        ItemSlot slot = null!;

        protected override void Show(ItemTemplate item) => slot.Show(item);

        protected override Node Build() => Row(slot = ItemSlot(DropSize)).Aligned(Align.Center, Align.Center);
    }

    /// <summary>A place to which an NPC at the current place takes the party for a price.</summary>
    sealed class UiTransItem : ListRow<TransInfo>
    {
        Label txRide = null!;
        Button btRide = null!;

        /// <summary>Shows the price of the ride, or the required soul level if the hero hasn't reached it yet.</summary>
        protected override void Show(TransInfo ride)
        {
            var neededSoulLevel = ride.target.unlockLevel.Value;
            // ChooseRide sets chosenRide before it refreshes the list, because the highlight is
            // read from there.
            btRide.Background(ride == GetInstance().chosenRide ? chosenStyle : Theme.Button);
            // Without a role the comparison with null is false, so the ride is disabled and its
            // level is shown in red. At a needed level of 30, a hero at 29 sees the red 30 and a
            // hero at 30 sees the price. Whether the hero can pay is checked only in StartJourney.
            btRide.Interactable = Role?.unlockLevel.Value >= neededSoulLevel;
            txRide.Text = btRide.Interactable
                ? $"{ride.target.GetName()}{Space}(<color=#3AA4D9>{ride.cost:N0}</color><sprite=54>)"
                : $"{ride.target.GetName()}{Space}(<color=#f33>{neededSoulLevel}</color>)";
        }

        /// <summary>
        /// Item is read when the button is tapped, not when the row is built, so the tap chooses
        /// the ride that the row holds at that moment.
        /// </summary>
        protected override Node Build() => btRide = Button(
            Row(Icon("fishing-boat", 40), txRide = Text("", 26).Bold().OneLine()).Spacing(Theme.SmallGap).Aligned(Align.Center, Align.Center).Height(72),
            () => GetInstance().ChooseRide(Item)).GrowX();
    }
}
