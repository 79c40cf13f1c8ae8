using System.Runtime.InteropServices;

namespace Lantern.Engine.Device;

/// <summary>An SDL event: input by the player or a change of the window. Fields for different kinds of events share the same memory.</summary>
[StructLayout(LayoutKind.Explicit, Size = 56)]
unsafe struct SdlEvent
{
    public const uint WindowChange = 0x200;
    public const uint KeyDown = 0x300, TextEditing = 0x302, TextInput = 0x303, LongTextEditing = 0x305;
    public const uint MouseMotion = 0x400, MouseDown = 0x401, MouseUp = 0x402, MouseWheel = 0x403;

    /// <summary>Kinds of <see cref="WindowChange"/>.</summary>
    public const byte Hidden = 2, Minimized = 7;

    [FieldOffset(0)] public uint Type;

    /// <summary>The kind of window change.</summary>
    [FieldOffset(12)] public byte Change;

    /// <summary>Zero-terminated UTF-8.</summary>
    [FieldOffset(12)] public fixed byte Text[32];

    /// <summary>Pointer to UTF-8 text of any length. The receiver must free it.</summary>
    [FieldOffset(16)] public nint LongText;

    /// <summary>Not 0 if the event repeats the previous one because the key is still held down.</summary>
    [FieldOffset(13)] public byte KeyRepeat;

    /// <summary>Physical position of the key, whatever letter the keyboard layout gives it.</summary>
    [FieldOffset(16)] public int Scancode;

    [FieldOffset(20)] public int KeyCode;
    [FieldOffset(24)] public ushort KeyModifiers;

    [FieldOffset(16)] public byte Button;
    [FieldOffset(20)] public int X;
    [FieldOffset(24)] public int Y;

    [FieldOffset(32)] public float WheelY;
}
