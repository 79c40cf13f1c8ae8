using System.Numerics;

namespace Lantern.Engine.Input;

/// <summary>The text caret, in screen pixels from the upper left.</summary>
public readonly record struct Caret(Vector2 UpperLeft, float Height);
