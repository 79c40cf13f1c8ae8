namespace Lantern.Game.Platform;

/// <summary>The functions of an Android phone that the game uses.</summary>
public interface IAndroid
{
    /// <summary>Opens the file of shared preferences with this name. Mode 0 is private.</summary>
    IAndroidPreferences GetSharedPreferences(string name, int mode);

    void ClearCookies();

    void ClearWebStorage();

    void ClearFormData();
}

/// <summary>One file of shared preferences. Every change is written in the background.</summary>
public interface IAndroidPreferences
{
    void Put(string key, object value);

    /// <summary>Returns the value, or null if the key is missing.</summary>
    object? Get(string key);

    void Remove(string key);

    void Clear();

    bool Contains(string key);
}
