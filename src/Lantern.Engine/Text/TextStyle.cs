namespace Lantern.Engine.Text;

/// <summary>The style of a part of the text. If the colour is null, the label's is used.</summary>
readonly record struct TextStyle(float Size, Color? Color = null, bool IsBold = false, bool IsItalic = false, bool IsStruckThrough = false);
