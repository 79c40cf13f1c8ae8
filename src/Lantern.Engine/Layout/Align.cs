namespace Lantern.Engine.Layout;

public enum Align
{
    Start,
    Center,
    End,
    Stretch,
}
