namespace Lantern.Engine.Layout;

/// <summary>Alignment along one axis. Start is left or top, End is right or bottom.</summary>
public enum Align
{
    Start,
    Center,
    End,
    Stretch,
}
