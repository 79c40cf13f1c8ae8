namespace Lantern.Game.Foundation.Widgets;

public sealed class TransformUtils : Singleton<TransformUtils>
{
    /// <summary>Destroys the children from <paramref name="startIndex"/> on.</summary>
    public void RemoveChildren(Node parent, int startIndex)
    {
        while (parent.Children.Count > startIndex)
            parent.Children[startIndex].Destroy();
    }

    /// <summary>Returns the descendant with this name, or null. Direct children come first, then the rest depth first.</summary>
    public Node? GetChild(Node parent, string name) => parent.Find(name);
}
