using System.Numerics;

namespace Lantern.Engine.Input;

/// <summary>Where the next character will stand, in screen pixels from the upper left.</summary>
public readonly record struct Caret(Vector2 UpperLeft, float Height);
