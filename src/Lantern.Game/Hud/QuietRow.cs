/*
 * Shows one piece of news at a time, either an invitation with its two answers or the items found.
 * An invitation takes precedence, and found items wait behind it until it is gone. The news itself
 * lives in QuietNews: changes there run Show, which picks the row and fills it. Answer only
 * changes that shared state, and the row follows through the binding.
 */
using Lantern.Game.Equipment;
using Lantern.Game.Items;

namespace Lantern.Game.Hud;

/// <summary>Shows an invitation or newly found items from <see cref="QuietNews"/>. Without these, the row is hidden and needs no space.</summary>
public sealed class QuietRow : Component
{
    /// <summary>
    /// Counts the items named after the first, so at most three names appear.
    /// </summary>
    const int MaxMoreItems = 2;

    static readonly PanelStyle framed = Theme.Card with { Border = Theme.Gold };

    Image icon = null!;
    Label txQuestion = null!;
    Label txAccept = null!;
    ItemDataSlot slot = null!;
    Label txFound = null!;
    Label txMoreItems = null!;
    Image upgradeIcon = null!;
    StackLayout questionRow = null!;
    Button foundRow = null!;

    static QuietNews News => QuietNews.GetInstance();

    protected override void Wake()
    {
        txMoreItems.HasEllipsis = true;
        // Both bindings run the same method, because which row is visible depends on both values.
        News.invitation.BindAlways(this, _ => Show());
        News.found.BindAlways(this, _ => Show());
    }

    void Show()
    {
        var invitation = News.invitation.Value;
        questionRow.Node.Active = invitation is not null;
        foundRow.Node.Active = invitation is null && News.found.Count > 0;
        // Hides the whole component when neither row has content.
        Node.Active = questionRow.Node.Active || foundRow.Node.Active;
        if (invitation is not null)
        {
            icon.Sprite = Icons.Get(invitation.Icon);
            txQuestion.Text = invitation.Text.ToString();
            txAccept.Text = Word(invitation.AcceptText);
        }
        else if (News.found.Count > 0)
            ShowFound(News.found[0]);
    }

    void ShowFound(FoundItem best)
    {
        slot.Show(best.Item, best.Number);
        txFound.Text = $"{Word("获得")} {NameOf(best)}";
        upgradeIcon.Node.Active = PieceComparison.IsUpgrade(best.Item);
        // Skips the first item, which txFound already names. Of five items, the second and third
        // are listed here and the last two are not mentioned.
        txMoreItems.Text = string.Join("  ", News.found.Skip(1).Take(MaxMoreItems).Select(NameOf));
    }

    /// <summary>
    /// The amount is added only above one: three pieces give the name and "+3", a single piece just
    /// the name.
    /// </summary>
    static string NameOf(FoundItem item) => item.Number > 1 ? $"{item.Template.GetRarityName()} +{item.Number:N0}" : item.Template.GetRarityName();

    static void Answer(bool accepts)
    {
        var invitation = News.invitation.Value;
        // Cleared before OnAccept runs, so an invitation that the callback sets is not wiped.
        // Declining does nothing beyond this.
        News.invitation.Value = null;
        if (accepts)
            invitation?.OnAccept();
    }

    protected override Node Build()
    {
        // Must exist before foundRow is built, which sizes and places it.
        slot = Node.Create<ItemDataSlot>();
        questionRow = Row(
            icon = Icon("", 48), txQuestion = Text().GrowX(),
            PrimaryButton(txAccept = Text(), static () => Answer(true)).Height(68).Width(190),
            IconButton("cross", static () => Answer(false)).Width(68)).Padding(new Insets(Theme.Gap, 0, Theme.SmallGap, 0)).Height(Theme.TouchSize).Background(framed);
        // The tap looks up the first item when it happens, not when the row is built. That needs a
        // filled list, and Show hides this row at a count of zero.
        foundRow = Pressable(Row(
            slot.Size(68, 68), txFound = Text().OneLine(), upgradeIcon = Icon("upgrade", 28, Theme.Jade),
            txMoreItems = Muted("", Theme.SmallText).OneLine().Right().GrowX(), Icon("chevron-right", 28, Theme.MutedPaper)).Padding(new Insets(Theme.Gap, 0))
            .Height(Theme.TouchSize).Background(Theme.Card),
            static () => ItemUtil.GetInstance().ShowItemData(News.found[0].Item));
        return Column(questionRow, foundRow).Spacing(Theme.SmallGap);
    }
}
