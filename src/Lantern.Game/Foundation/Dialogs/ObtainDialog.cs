using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Game.Foundation.Screens;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Tells the player what was gained, a line each, the newest last.</summary>
public sealed class ObtainDialog : SceneSingleton<ObtainDialog>
{
    /// <summary>By <see cref="ObtainType"/>, for notices without a picture of their own.</summary>
    static readonly (string Icon, Color Color)[] sprites =
    [
        ("upgrade", Theme.Gold), (TextIcons.SoulStone, Theme.Jade), (TextIcons.Gem, Theme.Gem), ("flying-flag", Theme.Amber), (TextIcons.Soul, Theme.Azure),
    ];

    readonly List<ObtainDialogItem> cache = [];
    StackLayout content = null!;

    protected override Node Home => UiRoot.GetInstance().Notices;

    public void Create(string? textString, Sprite? sprite, ObtainType obtainType)
    {
        if (string.IsNullOrEmpty(textString))
            return;
        var color = Theme.Paper;
        if (sprite is null && (int)obtainType < sprites.Length)
            (sprite, color) = (Icons.Get(sprites[(int)obtainType].Icon), sprites[(int)obtainType].Color);
        TakeRow().SetData(textString, sprite, color);
    }

    ObtainDialogItem TakeRow()
    {
        if (cache.Find(static item => !item.Node.Active) is not { } row)
        {
            cache.Add(row = content.Node.Add<ObtainDialogItem>());
            return row;
        }
        row.Node.MoveToFront();
        row.Node.Active = true;
        return row;
    }

    /// <summary>At the lower left of the stage, growing upwards.</summary>
    protected override Node Build()
    {
        var stage = Layer(content = Column().Spacing(Theme.SmallGap).Aligned(Align.End, Align.Start).Pin(0, 0, Theme.Margin, Theme.Margin)).Stretch();
        stage.AnchorMin = new Vector2(0, 1 - UiRoot.StageShare);
        return stage;
    }
}
