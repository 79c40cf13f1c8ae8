using System.Text;

namespace Lantern;

/// <summary>Notes for whoever looks into a fault. The game goes on without them: the disk may be full, or who reads them gone.</summary>
sealed class Notes(TextWriter target) : TextWriter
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
