/*
 * Sets up a still picture of a fight: nothing here moves or decides, each figure, number and bar
 * gets a fixed value. Build adds the battleground, then heroes and monsters, hit numbers and one
 * aiming line to the world, and lays InGameScreen over them on the canvas. AddHero and AddMonster
 * take the look from shipped templates and share Add. A derived scene can change the ground
 * through Place.
 */
using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Game.Look.Scenery;

namespace Lantern.Gallery.Scenes;

/// <summary>A party in a fight, and the screen around it: the measure for everything that belongs to the game itself.</summary>
public class InGame : GalleryScene
{
    static readonly Color gold = Color.FromHex("#FFC84A"), white = Color.FromHex("#F2F2F6"), green = Color.FromHex("#7BE858");

    public override float Seconds => 0.25f;

    protected virtual string Place => "草原";

    public override void Build(Node canvas)
    {
        var world = canvas.App.Scene;
        // Called for its effect alone, as the result is dropped; it comes before anything is
        // placed.
        ScreenFit.GetInstance();
        var place = Shipped.World.mapModuleTemplates.Named(Place);
        world.Add(Battleground.Of(place.sky, place.ground, place.scenery));
        AddHero(world, "青松", "守护者", 0.8f, new Vector2(-2.2f, 0.1f));
        AddHero(world, "小满", "游侠", 0.95f, new Vector2(-6.3f, -1.7f));
        AddHero(world, "墨言", "炎术士", 0.6f, new Vector2(-3.6f, -4.5f));
        AddMonster(world, "月影狼", 0.35f, new Vector2(2.4f, 0));
        AddMonster(world, "獠牙野猪", 0.7f, new Vector2(6.3f, -2.1f));
        AddMonster(world, "山林小鬼", 0.9f, new Vector2(2.1f, -4.5f));
        AddHit(world, "1,284", gold, 1.25f, new Vector2(3.9f, 2.6f));
        AddHit(world, "312", white, 0.85f, new Vector2(7.4f, 0.4f));
        AddHit(world, "+96", green, 0.85f, new Vector2(-1.7f, -2.6f));
        // Repeats the places of 青松 and 月影狼 from above, so moving either figure means changing this
        // line too.
        AddAim(world, new Vector2(-2.2f, 0.1f), new Vector2(2.4f, 0));
        canvas.Add(InGameScreen.Build());
    }

    static void AddHero(Node world, string name, string job, float health, Vector2 place)
    {
        var look = Shipped.World.jobTemplates.Named(job).combatModuleTemplate;
        Add(world, look.icon, look.color, look.size, name, Theme.Jade, health, place);
    }

    static void AddMonster(Node world, string name, float health, Vector2 place)
    {
        var monster = Shipped.World.monsterTemplates.Named(name);
        var look = monster.combatModuleTemplate;
        // Monsters differ from heroes in three ways: a level after the translated name, the other
        // side's color, and mirroring.
        Add(world, look.icon, look.color, look.size, $"{monster.GetName()} Lv.{monster.level.Value}", Theme.Cinnabar, health, place).IsMirrored = true;
    }

    static StageFigure Add(Node world, string icon, Color dye, float size, string name, Color side, float health, Vector2 place)
    {
        var figure = world.Add<StageFigure>();
        figure.SetLook(icon, dye, size, side);
        figure.Name.Text = name;
        figure.Health.Value = health;
        figure.StandAt(place);
        return figure;
    }

    static void AddHit(Node world, string number, Color color, float size, Vector2 place)
    {
        var hit = world.Add<HitNumber>();
        hit.Node.LocalPosition = new Vector3(place, 0);
        hit.Show(number, color, size);
    }

    /// <summary>From a hero's feet to its target.</summary>
    static void AddAim(Node world, Vector2 from, Vector2 to)
    {
        var aim = world.Add<LineView>();
        (aim.StartWidth, aim.EndWidth) = (0.04f, 0.1f);
        (aim.StartColor, aim.EndColor) = (Theme.Gold.WithAlpha(0), Theme.Gold.WithAlpha(0.7f));
        // One above the lowest int, so only int.MinValue itself can sort before the line.
        aim.Order = int.MinValue + 1;
        // The middle point hangs 0.25 below the straight line. From (-2.2, 0.1) to (2.4, 0) the
        // middle is (0.1, 0.05), lowered to (0.1, -0.2).
        aim.SetPoints(from, Vector2.Lerp(from, to, 0.5f) - new Vector2(0, 0.25f), to);
    }
}
