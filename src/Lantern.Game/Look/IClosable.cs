namespace Lantern.Game.Look;

/// <summary>A view that the close button of its window can close.</summary>
public interface IClosable
{
    void Hide();
}
