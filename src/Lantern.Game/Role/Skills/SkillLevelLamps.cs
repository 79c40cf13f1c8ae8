using System.Numerics;
using Lantern.Engine.Animation;

namespace Lantern.Game.Role;

/// <summary>Shows the four levels of a skill as lamps: raised levels are lit, levels that are only learned have a golden frame.</summary>
sealed class SkillLevelLamps : Component
{
    static readonly PanelStyle dark = new() { Fill = Theme.Night, Radius = 999 };
    static readonly PanelStyle learned = dark with { Border = Theme.Gold, BorderWidth = 3 };
    static readonly PanelStyle lit = new() { Fill = Theme.Gold, Radius = 999 };

    readonly List<Rect> lamps = [];

    public void Show(int raisedLevel, int learnedLevel)
    {
        for (var i = 0; i < lamps.Count; i++)
            lamps[i].Background(i < raisedLevel ? lit : i < learnedLevel ? learned : dark);
    }

    /// <summary>Animates a lamp that has just been lit. Lamps are counted from 0.</summary>
    public void Flare(int lamp)
    {
        if (lamp < lamps.Count)
            lamps[lamp].Tween(0.25f, t => lamps[lamp].Node.Pose = Pose.Rest with
            {
                Scale = new Vector2(2 - t), Tint = Color.Lerp(new Color(3, 3, 3), Color.White, t)
            }, key: nameof(Flare));
    }

    protected override Node Build()
    {
        for (var i = 0; i < SkillTemplate.TopLevel; i++)
            lamps.Add(Layer().Size(30, 14).Background(dark));
        return Row([.. lamps.Select(static lamp => lamp.Node)]).Spacing(6);
    }
}
