namespace Lantern.Game.Look;

/// <summary>A view that can be put away: the close button of its window does it.</summary>
public interface IClosable
{
    void Hide();
}
