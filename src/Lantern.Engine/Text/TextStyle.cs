namespace Lantern.Engine.Text;

/// <summary>How a stretch of text is written. No colour of its own means that of the label.</summary>
readonly record struct TextStyle(float Size, Color? Color = null, bool IsBold = false, bool IsItalic = false, bool IsStruck = false);
