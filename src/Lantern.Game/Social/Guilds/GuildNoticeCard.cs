/*
 * Switches between a label with the notice and a text field for editing it. Edit controls which of
 * them is visible, and Show runs for each change of the guild. Send leaves the label alone, so a
 * new notice appears only when the server sends the guild again.
 */
using Proto;

namespace Lantern.Game.Social;

/// <summary>Shows the guild's notice. The leader and the managers can edit it.</summary>
sealed class GuildNoticeCard : Component
{
    /// <summary>Smallest font size of a long notice. Not every server limits the length.</summary>
    const float MinTextSize = 18;

    Label txNotice = null!;
    TextField inputGuildNotice = null!;
    Button btEditNotice = null!;
    Button btSend = null!;

    static bool CanEdit => GuildRules.CanManage(GuildManager.GetInstance().Office);

    protected override void Wake()
    {
        inputGuildNotice.CharacterLimit = GuildRules.MaxNoticeLength;
        txNotice.MinFontSize = MinTextSize;
        inputGuildNotice.Submitted += _ => Send();
        GuildManager.GetInstance().guild.Bind(this, Show);
    }

    /// <summary>
    /// Ends editing when the card disappears. Unsent text is lost, because the next edit starts
    /// from the label.
    /// </summary>
    protected override void OnDisable() => Edit(false);

    void Show(RoleGuildInfo? guild)
    {
        txNotice.Text = guild is null or { GuildNotice: "" } ? Word("暂无公告") : guild.GuildNotice;
        // A guild update must not interrupt someone who is typing, unless the right to edit is
        // gone. In other cases this call also updates the edit button for the current office.
        if (!CanEdit || !inputGuildNotice.Node.Active)
            Edit(false);
    }

    public void Edit(bool isEditing)
    {
        txNotice.Node.Active = !isEditing;
        btEditNotice.Node.Active = CanEdit;
        inputGuildNotice.Node.Active = btSend.Node.Active = isEditing;
        if (!isEditing)
            return;
        inputGuildNotice.SetTextWithoutNotify(txNotice.Text);
        // Typing replaces the text that stands for a missing notice.
        inputGuildNotice.Focus(selectsAll: GuildManager.GetInstance().guild.Value is { GuildNotice: "" });
    }

    void Send()
    {
        Request(Messages.GuildNotice, new() { Values = { inputGuildNotice.Text } });
        Edit(false);
    }

    protected override Node Build() => Row(
        Icon("tied-scroll", 44),
        txNotice = Text().Verbatim().GrowX(),
        inputGuildNotice = TextField("公告").GrowX().Hidden(),
        btEditNotice = IconButton("feather", () => Edit(!inputGuildNotice.Node.Active)),
        btSend = IconButton("check-mark", Send).Hidden()).Padding(new Insets(Theme.Margin, 8, 8, 8)).Height(104).Background(Theme.Card);
}
