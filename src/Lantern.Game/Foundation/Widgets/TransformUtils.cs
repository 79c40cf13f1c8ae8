namespace Lantern.Game.Foundation.Widgets;

public sealed class TransformUtils : Singleton<TransformUtils>
{
    /// <summary>Destroys the children from that position on.</summary>
    public void RemoveChildren(Node parent, int startIndex)
    {
        while (parent.Children.Count > startIndex)
            parent.Children[startIndex].Destroy();
    }

    /// <summary>The child of that name: a direct one first, else depth first.</summary>
    public Node? GetChild(Node parent, string name) => parent.Find(name);
}
