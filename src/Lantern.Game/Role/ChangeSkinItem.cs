/*
 * Shows one skin of a job and sends the request for it. SetData stores the role, job and skin and
 * fills the row; a press runs Choose, which reads the same fields. An owned skin is requested at
 * once, a skin with a price goes through AskToBuy, and a skin that an item unlocks ignores the
 * press until it is owned. Both requests close ChangeSkinDialog without waiting for an answer.
 */
using Proto;

namespace Lantern.Game.Role;

/// <summary>One skin: a press wears it, or asks to buy it.</summary>
public sealed class ChangeSkinItem : Component
{
    /// <summary>
    /// A hue of 1/3 is 120 degrees, which is green.
    /// </summary>
    static readonly Color worn = Color.FromHsv(1 / 3f, 0.6f, 0.85f);

    LocalRoleState _localRoleState = null!;
    JobTemplate _jobTemplate = null!;
    JobSkinInfo _jobSkinInfo = null!;
    HeroFigure figure = null!;
    Label txName = null!;
    Label txStates = null!;
    StackLayout priceArea = null!;
    Image gemObject = null!;
    Label txPrice = null!;

    /// <summary>
    /// A skin with an index of 0 or less counts as owned without asking SkinManager.
    /// </summary>
    bool IsOwned => _jobSkinInfo.index.Value <= 0 || SkinManager.GetInstance().IsUnlock(_jobTemplate.index.Value, _jobSkinInfo.index.Value);

    public void SetData(LocalRoleState localRoleState, JobTemplate jobTemplate, JobSkinInfo jobSkinInfo)
    {
        (_localRoleState, _jobTemplate, _jobSkinInfo) = (localRoleState, jobTemplate, jobSkinInfo);
        // A skin that an item unlocks counts as for sale even at price 0, so it keeps its own name
        // and shows the unlock text in place of a price.
        var isForSale = jobSkinInfo.price.Value > 0 || jobSkinInfo.itemUnlock;
        figure.SetData(jobTemplate.index.Value, jobSkinInfo.index.Value);
        txName.Text = isForSale ? jobSkinInfo.GetSkinName() : Word("默认皮肤");
        txName.Color = localRoleState.skinIndex.Value == jobSkinInfo.index.Value ? worn : Theme.Paper;
        txStates.Text = jobSkinInfo.GetStateString();
        txStates.Node.Active = jobSkinInfo.combatState.Count > 0;
        priceArea.Node.Active = isForSale && !IsOwned;
        gemObject.Node.Active = !jobSkinInfo.itemUnlock;
        txPrice.Text = jobSkinInfo.itemUnlock ? Word("道具解锁") : $"{jobSkinInfo.price}";
        Node.MoveToFront();
    }

    void Choose()
    {
        var (job, skin) = (_jobTemplate.index.Value, _jobSkinInfo.index.Value);
        if (IsOwned)
        {
            Request(Messages.SkinChange, new() { Int64Values = { _localRoleState.id.Value }, Int32Values = { job, skin } });
            ChangeSkinDialog.GetInstance().Hide();
        }
        else if (!_jobSkinInfo.itemUnlock)
            AskToBuy(job, skin);
    }

    /// <summary>
    /// Takes the numbers as values, so confirming buys the skin that was pressed even if SetData
    /// gives this row another skin meanwhile.
    /// </summary>
    void AskToBuy(int job, int skin)
    {
        var name = $"<color=#849BE4>{_jobSkinInfo.GetSkinName()}</color>";
        var price = $"<color=#849BE4>{Word("价格")}:{_jobSkinInfo.price.Value:N0}<sprite=23></color>";
        Ask($"{Word("即将购买")} [{name}]\n{price}", () =>
        {
            Request(Messages.SkinPurchase, new() { Values = { job, skin } });
            ChangeSkinDialog.GetInstance().Hide();
        });
    }

    protected override Node Build() => Button(
        Row(
            Layer((figure = Node.Create<HeroFigure>()).Stretch(new Insets(8, 12))).Size(150, 156).On(Theme.SmallStage),
            Column(txName = Text("", 32).Bold(), txStates = Muted("", 24)).Spacing(4).GrowX(),
            priceArea = Row(gemObject = Icon(TextIcons.Gem, 34, Theme.Gem), txPrice = Text("", 28, Theme.Gem).Bold()).Spacing(8))
            .Padding(new Insets(12, 12, Theme.Margin, 12)), Choose);
}
