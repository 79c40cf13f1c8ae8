using System.Runtime.InteropServices;

namespace Lantern.Engine.Device;

/// <summary>An event of the window library: the kinds that carry the player's input, one over the other, and changes of the window.</summary>
[StructLayout(LayoutKind.Explicit, Size = 56)]
unsafe struct SdlEvent
{
    public const uint WindowChange = 0x200;
    public const uint KeyDown = 0x300, TextEditing = 0x302, TextInput = 0x303, LongTextEditing = 0x305;
    public const uint MouseMotion = 0x400, MouseDown = 0x401, MouseUp = 0x402, MouseWheel = 0x403;

    [FieldOffset(0)] public uint Type;

    /// <summary>UTF-8, ended by a zero.</summary>
    [FieldOffset(12)] public fixed byte Text[32];

    /// <summary>UTF-8 of any length; the reader frees it.</summary>
    [FieldOffset(16)] public nint LongText;

    /// <summary>Where the key lies, whatever letter it has.</summary>
    [FieldOffset(16)] public int KeyPlace;

    [FieldOffset(20)] public int KeyCode;
    [FieldOffset(24)] public ushort KeyModifiers;

    [FieldOffset(16)] public byte Button;
    [FieldOffset(20)] public int X;
    [FieldOffset(24)] public int Y;

    [FieldOffset(32)] public float WheelY;
}
