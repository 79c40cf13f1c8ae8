namespace Lantern.Engine.Widgets;

/// <summary>A component that can keep the pointer from reaching anything behind its rectangle.</summary>
public interface IPointerSurface
{
    bool CatchesPointer { get; }
}
