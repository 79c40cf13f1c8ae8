namespace Lantern.Engine.Widgets;

/// <summary>A component that the pointer can meet: over its rectangle nothing behind it is reached.</summary>
public interface IPointerSurface
{
    bool CatchesPointer { get; }
}
