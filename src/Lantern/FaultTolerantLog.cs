using System.Text;

namespace Lantern;

/// <summary>A log that ignores write errors, so that the game goes on if the disk is full or nothing reads the output any more.</summary>
sealed class FaultTolerantLog(TextWriter target) : TextWriter
{
    public override Encoding Encoding => target.Encoding;

    public override void Write(char value) => Write($"{value}");

    public override void WriteLine(string? value) => Write(value + Environment.NewLine);

    public override void Write(string? value)
    {
        try
        {
            target.Write(value);
        }
        catch (IOException)
        {
        }
    }
}
