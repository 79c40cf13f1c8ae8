namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>Old patterns of the shadow play, to be cut into robes, shields and weapons. Each is about 10 units wide at a size of 1.</summary>
static class Ornaments
{
    /// <summary>A curl of cloud.</summary>
    public static Cutout Cloud(this Cutout cutout, float x, float y, float size, float degrees = 0) => cutout.Around(x, y, size, degrees)
        .Cut(0.7f, "-5 -1 -3 2.6 0 3 2 0.6 0 -1.4 -1.6 0 -0.6 1.2").Cut(0.7f, "0 3 4 3.4 6 1 4.6 -0.8 3.2 0.4").Around(0, 0, 1);

    /// <summary>Five petals that glow around a light.</summary>
    public static Cutout Blossom(this Cutout cutout, float x, float y, float size)
    {
        for (var petal = 0; petal < 5; petal++)
            cutout.Around(x, y, size, petal * 72).Pane("0 1.4 -1.8 3.4 0 5.4 1.8 3.4");
        return cutout.LightDisc(0, 0, 1).Around(0, 0, 1);
    }

    /// <summary>A small flame.</summary>
    public static Cutout Flame(this Cutout cutout, float x, float y, float size) => cutout.Around(x, y, size)
        .Pane("0 -4 -3 -2 -3 1 -0.6 3 0 7! 2.6 3 3 -1.4").Light("0 -2.6 -1 -0.6 0.4 2 1.2 -0.8").Around(0, 0, 1);

    /// <summary>A leaf with its rib.</summary>
    public static Cutout Leaf(this Cutout cutout, float x, float y, float size, float degrees) => cutout.Around(x, y, size, degrees)
        .Pane("-5 0! -1 2.6 5 0! -1 -2.6").Cut(0.4f, "-4 0 3.4 0").Around(0, 0, 1);

    /// <summary>Four points around a stud.</summary>
    public static Cutout Star(this Cutout cutout, float x, float y, float size) => cutout.Around(x, y, size)
        .Light("0 5! 1.2 1.2! 5 0! 1.2 -1.2! 0 -5! -1.2 -1.2! -5 0! -1.2 1.2!").Around(0, 0, 1);

    /// <summary>Rows of scales between these heights.</summary>
    public static Cutout Scales(this Cutout cutout, float left, float right, float bottom, float top)
    {
        const float Size = 4.6f;
        var row = 0;
        for (var y = bottom; y <= top; y += Size * 0.72f, row++)
            for (var x = left + row % 2 * Size / 2; x + Size <= right + 0.01f; x += Size)
                cutout.Around(x + Size / 2, y, Size / 4.6f).Cut(0.5f, "-2.3 1.6 -1.6 -0.6 0 -1.5 1.6 -0.6 2.3 1.6");
        return cutout.Around(0, 0, 1);
    }
}
