using Lantern.Game.Equipment;
using Lantern.Game.Items;

namespace Lantern.Game.Hud;

/// <summary>
/// What the player could do next, and below it a row of its own for <see cref="QuietNews"/> while there are any: what stands below makes
/// room.
/// </summary>
public sealed class QuietRow : Component, ITranslated
{
    const float GoalHeight = 64;
    const int MostOthers = 2;

    static readonly PanelStyle asking = Theme.Card with { Border = Theme.Gold };

    Image icon = null!;
    Label txQuestion = null!;
    Label txAccept = null!;
    PieceSlot slot = null!;
    Label txFound = null!;
    Label txOthers = null!;
    Image better = null!;
    Image goalIcon = null!;
    Label txGoal = null!;
    Label txNote = null!;
    Image way = null!;
    StackLayout question = null!;
    Button find = null!;
    Button goal = null!;

    static QuietNews News => QuietNews.GetInstance();

    protected override void Wake()
    {
        News.invitation.BindAlways(this, _ => Show());
        News.found.BindAlways(this, _ => Show());
        Goals.GetInstance().next.BindAlways(this, _ => Show());
    }

    public void Translate() => Goals.GetInstance().Look();

    void Show()
    {
        var (invitation, next) = (News.invitation.Value, Goals.GetInstance().next.Value);
        goal.Node.Active = next is not null;
        question.Node.Active = invitation is not null;
        find.Node.Active = invitation is null && News.found.Count > 0;
        Node.Active = goal.Node.Active || question.Node.Active || find.Node.Active;
        if (next is not null)
            ShowGoal(next);
        if (invitation is not null)
        {
            icon.Sprite = Icons.Get(invitation.Icon);
            txQuestion.Text = invitation.Text.ToString();
            txAccept.Text = Word(invitation.Accept);
        }
        else if (News.found.Count > 0)
            ShowFound(News.found[0].Item);
    }

    void ShowGoal(Goal next)
    {
        goalIcon.Sprite = Icons.Get(next.Icon);
        (txGoal.Text, txNote.Text) = (next.Name, next.Note);
        // What has to be waited for doesn't look like something to do.
        way.Node.Active = next.IsPossible;
        goalIcon.Color = next.IsPossible ? Theme.Gold : Theme.MutedPaper;
        txNote.Color = next.IsPossible ? Theme.Jade : Theme.MutedPaper;
    }

    void ShowFound(EncryptionItemData item)
    {
        slot.Show(item);
        txFound.Text = $"{Word("获得")} {NameOf(News.found[0])}";
        better.Node.Active = PieceComparison.IsUpgrade(item);
        txOthers.Text = string.Join("  ", News.found.Skip(1).Take(MostOthers).Select(NameOf));
    }

    static string NameOf(Find find) => find.Number > 1 ? $"{find.Template.GetRarityName()} +{find.Number:N0}" : find.Template.GetRarityName();

    static void Answer(bool accepts)
    {
        var invitation = News.invitation.Value;
        News.invitation.Value = null;
        if (accepts)
            invitation?.Accepted();
    }

    protected override Node Build()
    {
        slot = Node.Create<PieceSlot>();
        question = Row(
            icon = Icon("", 48), txQuestion = Text().GrowX(),
            PrimaryButton(txAccept = Text(), static () => Answer(true)).Height(68).Width(190),
            IconButton("cross", static () => Answer(false)).Width(68)).Padding(new Insets(Theme.Gap, 0, Theme.SmallGap, 0)).Height(Theme.TouchSize).On(asking);
        find = Press(Row(
            slot.Size(68, 68), txFound = Text().OneLine(), better = Icon("upgrade", 28, Theme.Jade),
            txOthers = Muted("", Theme.SmallText).OneLine().Right().GrowX(), Icon("chevron-right", 28, Theme.MutedPaper)).Padding(new Insets(Theme.Gap, 0))
            .Height(Theme.TouchSize).On(Theme.Card),
            static () => ItemUtil.GetInstance().ShowItemData(News.found[0].Item));
        goal = Press(Row(
            goalIcon = Icon("", 40, Theme.Gold), Muted("接下来", Theme.SmallText).OneLine(), txGoal = Text("", 28).OneLine().GrowX(),
            txNote = Text("", Theme.SmallText).Bold().OneLine(), way = Icon("chevron-right", 28, Theme.MutedPaper))
            .Padding(new Insets(Theme.Gap, 0)).Height(GoalHeight).On(Theme.Card), Goals.GetInstance().Follow);
        return Column(goal, question, find).Spacing(Theme.SmallGap);
    }
}
