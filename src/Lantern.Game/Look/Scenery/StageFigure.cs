using System.Numerics;

namespace Lantern.Game.Look.Scenery;

/// <summary>
/// A figure that stands in the world, its feet at its object's place: its puppet, and over its head its name and its health.
/// Who stands nearer to the viewer is in front.
/// </summary>
public sealed class StageFigure : Component
{
    const float Height = 3.4f, NameSize = 0.42f, OrderPerUnit = 100;
    const int AboveFigures = 1_000_000;

    Rect body = null!;
    Node head = null!;

    public Puppet Puppet { get; private set; } = null!;
    public Label Name { get; private set; } = null!;
    public HealthBar Health { get; private set; } = null!;

    /// <summary>Looks to the left; its name doesn't turn with it.</summary>
    public bool IsMirrored { set => body.Node.Scale = new Vector2(value ? -1 : 1, 1); }

    /// <param name="icon">Its silhouette.</param>
    /// <param name="dye">The silhouette's own colour; the light behind it takes on that of its health.</param>
    public void SetLook(string icon, Color dye, float size, Color health)
    {
        Puppet.Picture = Icons.Get(icon);
        Puppet.Dye = dye;
        Puppet.Light = Color.Lerp(Color.FromHex("#FFC777"), health, 0.2f);
        Health.Color = health;
        body.Resize(new Vector2(Height * size));
        head.LocalPosition = new Vector3(0, Height * size + 0.3f, 0);
    }

    /// <summary>Moves its feet to this place.</summary>
    public void StandAt(Vector2 place)
    {
        Node.LocalPosition = new Vector3(place, 0);
        Puppet.Order = (int)(-place.Y * OrderPerUnit);
        Name.Order = Health.Order = Puppet.Order + AboveFigures;
    }

    protected override Node Build()
    {
        var root = new Node(nameof(StageFigure));
        body = Node.WithRect("Body").Rect!;
        body.Pivot = new Vector2(0.5f, 0);
        Puppet = body.Node.AddComponent<Puppet>();
        head = new Node("Head");
        Health = head.AddComponent<HealthBar>();
        var name = new Node("Name") { LocalPosition = new Vector3(0, 0.5f, 0) };
        Name = name.AddComponent<Label>();
        Name.FontSize = NameSize;
        Name.Color = Theme.Paper;
        Name.Align = Align.Center;
        Name.Outline = new Outline(Theme.Night.WithAlpha(0.75f), 0.045f);
        head.Add(name);
        return root.Add(body.Node).Add(head);
    }
}
