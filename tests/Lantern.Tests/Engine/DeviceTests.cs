/*
 * Checks preferences, web links and the desktop device. The preference tests share a temporary
 * folder and a list that collects reported errors, and they open new Preferences on the same path
 * to see what really reached the disk. Values change in memory first and are written by Save, or
 * when an App is disposed.
 */
using Lantern.Engine.Device;

namespace Lantern.Tests.Engine;

public sealed class DeviceTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("lantern").FullName;
    readonly List<Exception> errors = [];

    /// <summary>
    /// The folder "new" doesn't exist at first, so saving has to create it.
    /// </summary>
    string PreferencesFile => Path.Combine(folder, "new", "preferences");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Preferences_are_saved_and_loaded_unchanged()
    {
        var first = new Preferences(PreferencesFile, errors.Add);
        first.SetInt("frameRate", -3);
        first.SetFloat("MusicAudioValue", 0.1f);
        // Key and text contain the separator, line breaks and sequences that look like escapes, so
        // all of them must be escaped to survive a file of key=value lines.
        first.SetString("a=b %0A", "两行\n=%3D\r");
        first.SetString("gone", "x");
        first.Delete("gone");
        first.Save();

        var second = new Preferences(PreferencesFile, errors.Add);
        Assert.Equal(-3, second.GetInt("frameRate"));
        Assert.Equal(0.1f, second.GetFloat("MusicAudioValue"));
        Assert.Equal("两行\n=%3D\r", second.GetString("a=b %0A"));
        Assert.Equal("none", second.GetString("gone", "none"));
        Assert.Empty(errors);
        // On Unix only the owner may read and write the file.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(PreferencesFile));
    }

    [Fact]
    public void Two_running_programs_keep_each_others_preferences()
    {
        // Both are loaded before either saves, so each holds values that the other makes outdated.
        var (first, second) = (new Preferences(PreferencesFile, errors.Add), new Preferences(PreferencesFile, errors.Add));
        first.SetInt("a", 1);
        first.SetInt("b", 1);
        first.Save();
        second.SetInt("b", 2);
        second.Save();
        // The file now has b=2 from the other program. This save must remove "a" without writing
        // back its own older b=1.
        first.Delete("a");
        first.Save();
        // Likewise, saving "c" must not bring back "a", which was deleted meanwhile. A missing
        // number reads as 0.
        second.SetInt("c", 3);
        second.Save();
        var last = new Preferences(PreferencesFile, errors.Add);
        Assert.Equal((0, 2), (last.GetInt("a"), last.GetInt("b")));
    }

    [Fact]
    public void Preferences_are_saved_on_quit_even_if_a_listener_fails()
    {
        // The inner block disposes the app before the checks. Disposing raises Quitting and saves,
        // and the listener's exception goes to OnError instead of ending the save.
        using (var app = new App(new AppOptions { PreferencesFile = PreferencesFile, OnError = errors.Add }))
        {
            app.Quitting += () => throw new InvalidOperationException("broken");
            app.Preferences.SetInt("frameRate", 2);
        }
        Assert.Single(errors);
        Assert.Equal(2, new Preferences(PreferencesFile, errors.Add).GetInt("frameRate"));
    }

    [Fact]
    public void Damaged_lines_do_not_affect_other_preferences()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PreferencesFile)!);
        // Mixes good lines with a malformed number, invalid bytes, an empty key, an empty line and
        // a last line that breaks off. "1x" isn't read as 1 but yields the given default 7.
        File.WriteAllBytes(PreferencesFile, [.. "kept=1\nnumber=1x\n"u8, 0xff, 0, 0xfe, .. "\n=\n\nalso=2\nhal"u8]);
        var preferences = new Preferences(PreferencesFile, errors.Add);
        Assert.Equal((1, 7, 2), (preferences.GetInt("kept"), preferences.GetInt("number", 7), preferences.GetInt("also")));
    }

    [Fact]
    public void Unwritable_preferences_file_is_reported_and_values_stay_in_memory()
    {
        // A file in the folder's place makes creating the folder fail. The failure goes to the
        // error callback and Save doesn't throw.
        File.WriteAllText(Path.Combine(folder, "new"), "a file where the folder should be");
        var preferences = new Preferences(PreferencesFile, errors.Add);
        preferences.SetInt("a", 1);
        preferences.Save();
        Assert.Single(errors);
        Assert.Equal(1, preferences.GetInt("a"));
    }

    /// <summary>
    /// The scheme decides, in upper or lower case. Null and empty text are rejected without an
    /// exception.
    /// </summary>
    [Theory]
    [InlineData("https://example.com/a?b=1", true)]
    [InlineData("HTTP://example.com", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/usr/bin/env", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void Only_web_addresses_can_be_opened(string? address, bool opens) => Assert.Equal(opens, WebLink.TryParse(address, out _));

    [Fact]
    public async Task Desktop_device_works_without_a_window()
    {
        var device = new DesktopDevice { Clipboard = "code" };
        Assert.Equal("code", device.Clipboard);
        // An unreachable host gives -1 rather than an exception.
        Assert.Equal(-1, await device.Ping("no such host", TimeSpan.FromSeconds(1)));
    }
}
