using System.Globalization;
using System.Text;

namespace Lantern.Engine.Device;

/// <summary>
/// Values that the program keeps between runs, by key. They are cached in memory, read from the file at the start and written to it by
/// <see cref="Save"/>, which also runs when the program quits. Each value has its own line, so that a damaged line affects no other. Several
/// programs can share a file, because Save only replaces the values that this program has changed.
/// </summary>
public sealed class Preferences
{
    readonly string? file;
    readonly Action<Exception> report;

    /// <summary>Keys of the values set or deleted since the file was last written.</summary>
    readonly HashSet<string> changed = [];
    Dictionary<string, string> values = [];

    public Preferences(string? file, Action<Exception> report)
    {
        this.file = file;
        this.report = report;
        Read();
    }

    public int GetInt(string key, int otherwise = 0) =>
        values.TryGetValue(key, out var text) && int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public float GetFloat(string key, float otherwise = 0) =>
        values.TryGetValue(key, out var text) && float.TryParse(text, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value
            : otherwise;

    public string GetString(string key, string otherwise = "") => values.GetValueOrDefault(key, otherwise);

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetString(string key, string value)
    {
        if (values.TryGetValue(key, out var old) && old == value)
            return;
        values[key] = value;
        changed.Add(key);
    }

    public void Delete(string key)
    {
        if (values.Remove(key))
            changed.Add(key);
    }

    /// <summary>Writes the changes to the file now. A failure is reported and leaves the old file intact.</summary>
    public void Save()
    {
        // If the file can't be read, writing would lose what it contains.
        if (file is null || changed.Count == 0 || !Read())
            return;
        try
        {
            Write(file);
            changed.Clear();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            report(error);
        }
    }

    /// <summary>Reads the file, but keeps the changes made here since the last save. Returns false if the file exists but can't be read.</summary>
    bool Read()
    {
        if (file is null || !File.Exists(file))
            return true;
        try
        {
            var fileValues = new Dictionary<string, string>();
            foreach (var line in File.ReadLines(file))
            {
                var equals = line.IndexOf('=');
                if (equals > 0)
                    fileValues.TryAdd(Unescape(line[..equals]), Unescape(line[(equals + 1)..]));
            }
            foreach (var key in changed)
                if (values.TryGetValue(key, out var value))
                    fileValues[key] = value;
                else
                    fileValues.Remove(key);
            values = fileValues;
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            report(error);
            return false;
        }
    }

    /// <summary>Writes a new file that then replaces the old one, so that a crash or a full disk leaves one of them intact.</summary>
    void Write(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var newFile = path + ".new";
        using (var stream = new FileStream(newFile, PrivateFileOptions()))
        {
            foreach (var (key, value) in values.OrderBy(static pair => pair.Key, StringComparer.Ordinal))
                stream.Write(Encoding.UTF8.GetBytes($"{Escape(key)}={Escape(value)}\n"));
            stream.Flush(flushToDisk: true);
        }
        File.Move(newFile, path, overwrite: true);
    }

    /// <summary>Except on Windows, lets only the owner read the file, because it contains secrets, such as those used to sign in.</summary>
    static FileStreamOptions PrivateFileOptions()
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return options;
    }

    static string Escape(string text) => text.Replace("%", "%25").Replace("=", "%3D").Replace("\n", "%0A").Replace("\r", "%0D");

    static string Unescape(string text) => text.Replace("%0D", "\r").Replace("%0A", "\n").Replace("%3D", "=").Replace("%25", "%");
}
