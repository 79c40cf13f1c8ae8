using System.Text;

namespace Lantern;

/// <summary>Writes to several outputs and ignores errors, so that the game goes on if the disk is full or nothing reads the output any more.</summary>
sealed class FaultTolerantLog(params TextWriter[] targets) : TextWriter
{
    public override Encoding Encoding => Encoding.UTF8;

    public override void Write(char value) => Write($"{value}");

    public override void WriteLine(string? value) => Write(value + Environment.NewLine);

    public override void Write(string? value)
    {
        foreach (var target in targets)
            try
            {
                target.Write(value);
            }
            catch (IOException)
            {
            }
    }
}
