namespace Lantern.Game.Platform;

/// <summary>What the game asks of an Android phone.</summary>
public interface IAndroid
{
    /// <summary>The file of shared preferences of that name; mode 0 is private.</summary>
    IAndroidPreferences GetSharedPreferences(string name, int mode);

    void ClearCookies();

    void ClearWebStorage();

    void ClearFormData();
}

/// <summary>One file of shared preferences. Every change is written in the background.</summary>
public interface IAndroidPreferences
{
    void Put(string key, object value);

    /// <summary>Nothing where the key is missing.</summary>
    object? Get(string key);

    void Remove(string key);

    void Clear();

    bool Contains(string key);
}
