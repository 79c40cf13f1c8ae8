/*
 * Lays out the screen for creating a hero and shows the chosen job in it. Build fills the fields;
 * after that, a tap on an arrow or a job goes through MoveBy, which changes currentIndex and calls
 * Refresh. Refresh passes the job's data to ShowRating, ShowJobColor, ShowChosen and ShowLock. The
 * entries of jobSlots are in the order of shownJobs, so currentIndex is valid for both lists.
 */
using Lantern.Engine.Animation;
using Lantern.Game.Items;
using Lantern.Game.Look.Scenery;
using Lantern.Game.Role;

namespace Lantern.Game.Account;

public sealed partial class RoleCreatePanel
{
    /// <summary>The colours of the ratings, indexed by <see cref="Rating"/>.</summary>
    static readonly Color[] ratingColors = [Theme.Gold, Theme.Amber, Theme.Violet, Theme.Azure, Theme.Jade, Theme.Paper, Theme.MutedPaper];

    Rect landscape = null!;
    HeroFigure figure = null!;
    /// <summary>
    /// MoveBy doesn't check the range. Refresh disables this button at the first job and btRight at
    /// the last, which keeps the arrows from leading out of shownJobs.
    /// </summary>
    Button btLeft = null!;
    Button btRight = null!;
    List<ItemSlot> jobSlots = null!;
    Image jobIcon = null!;
    Label txJobName = null!;
    Label txDescription = null!;
    Label txDamageRating = null!;
    Label txSurviveRating = null!;
    Label txSupportRating = null!;
    RowList<SkillTemplate, UiCreateRoleSkillItem> skills = null!;
    StackLayout nameRow = null!;
    TextField inputName = null!;
    /// <summary>
    /// Takes the place of nameRow, which also holds the button for creating, so a locked job offers
    /// neither.
    /// </summary>
    StackLayout lockRow = null!;
    ItemSlot keySlot = null!;

    static void ShowRating(Label label, Rating rating)
    {
        label.Text = $"{rating}";
        // There are seven colours, so a rating outside 0 to 6 would throw here. A new rating needs
        // a colour at the same position.
        label.Color = ratingColors[(int)rating];
    }

    /// <summary>Tints the landscape in the colour of a job.</summary>
    void ShowJobColor(Color color)
    {
        // Starts from the present tint, so a change of job during a fade continues without a jump.
        // The target lies 30% of the way from white to the job's colour: a channel that is 0 in
        // that colour ends at 70% of white, which keeps the picture light.
        var (from, to) = (landscape.Node.Pose.Tint, Color.Lerp(Color.White, color, 0.3f));
        landscape.Tween(0.3f, t => landscape.Node.Pose = Pose.Rest with { Tint = Color.Lerp(from, to, t) }, key: nameof(ShowJobColor));
    }

    /// <summary>Shows the chosen job in gold among all jobs.</summary>
    void ShowChosen()
    {
        for (var i = 0; i < jobSlots.Count; i++)
        {
            jobSlots[i].Color = i == currentIndex ? Theme.Gold : Theme.MutedPaper;
            jobSlots[i].Glows = i == currentIndex;
        }
    }

    /// <summary>Replaces the name field with the item that unlocks the job. Null shows the name field again.</summary>
    void ShowLock(ItemTemplate? key)
    {
        lockRow.Node.Active = key is not null;
        nameRow.Node.Active = key is null;
        if (key is not null)
            keySlot.Show(key);
    }

    /// <summary>
    /// Also fills jobSlots, which ShowChosen needs.
    /// </summary>
    Node JobStrip()
    {
        jobSlots = shownJobs.ConvertAll(static job => ItemSlot(96, job.sprite));
        // Turns the position of a slot into an offset. currentIndex is read at the tap: with job 1
        // chosen, slot 4 gives 3, slot 0 gives -1, and the chosen slot gives 0, which only
        // refreshes the view and focuses the name field.
        return Row([.. jobSlots.Select((slot, index) => Pressable(slot, () => MoveBy(index - currentIndex)).Node)]).Spacing(12)
            .Aligned(Align.Center, Align.Center);
    }

    protected override Node Build() => Layer(
        landscape = Landscape.Of(Color.FromHex("#E8A060"), Color.FromHex("#84503C"), "old-pine", "far-pagoda", "old-pine", "old-pine"),
        (figure = Node.Create<HeroFigure>()).OnGround(0.5f, 680),
        Row(Title("创建角色")).Padding(new Insets(Theme.LargeGap, 0)).Height(64).Background(Theme.Pill).Pin(0.5f, 1, 0, -32),
        IconButton("cross", Hide).ClosesView().Pin(1, 1, -20, -20),
        btLeft = IconButton("chevron-left", () => MoveBy(-1)).Pin(0, 0.62f, 24),
        btRight = IconButton("chevron-right", () => MoveBy(1)).Pin(1, 0.62f, -24).Named("Right"),
        Column(Column(
            JobStrip(),
            Column(
                Row(jobIcon = Icon("", 64), txJobName = Text("", 44, Theme.Gold).Bold().OneLine().GrowX()),
                txDescription = Text("", 28),
                skills = Rows<SkillTemplate, UiCreateRoleSkillItem>(Row().Spacing(4)),
                Row(RatingColumn("伤害", txDamageRating = Text()), RatingColumn("生存", txSurviveRating = Text()), RatingColumn("辅助", txSupportRating = Text())))
                .Padding(new Insets(32, Theme.Margin)).Background(Theme.Glass),
            // As high as the row with the name field that it replaces, so that nothing above it moves.
            lockRow = Row(Icon("padlock", 56), keySlot = ItemSlot(76), Text(Reason(RoleFault.NoInvitation), 28).GrowX()).Spacing(Theme.Margin)
                .Padding(new Insets(32, 0)).Height(Theme.TouchSize).Background(Theme.Glass),
            nameRow = Row(inputName = TextField("给他起个名字,最多8个字").Height(Theme.TouchSize).GrowX(), PrimaryButton("创建", CreateRole).Width(300)))
            .Spacing(Theme.Margin).Width(960)).Padding(new Insets(0, 0, 0, 64)).Aligned(Align.End, Align.Center).Stretch()).Stretch()
        .Named(nameof(RoleCreatePanel));

    /// <summary>
    /// The caller stores the label in a field while passing it, so ShowRating can change it later.
    /// </summary>
    static Node RatingColumn(string name, Label rating)
    {
        rating.Bold().Centered().FontSize = 40;
        return Column(rating, Muted(name, 24).Centered()).Spacing(0).GrowX();
    }
}
