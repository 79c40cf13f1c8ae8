namespace Lantern.Game.Platform;

public sealed class AndroidUtil : Singleton<AndroidUtil>
{
    /// <summary>The services of an Android phone; null on other devices.</summary>
    public IAndroid? Service { get; set; }

    /// <summary>Clears the data of the web view. Stops at the first error.</summary>
    public void ClearWebViewAllCookiesAndCache()
    {
        if (Service is not { } android)
            return;
        try
        {
            android.ClearCookies();
            android.ClearWebStorage();
            android.ClearFormData();
        }
        catch (Exception error)
        {
            LogUtil.E($"ClearWebView error:{error.Message}");
        }
    }
}

/// <summary>Reads and writes one file of Android's shared preferences. On other devices nothing is stored, and reading returns the default value.</summary>
public sealed class AndroidSPHelper(string spName, int mode)
{
    readonly IAndroidPreferences? preferences = AndroidUtil.GetInstance().Service?.GetSharedPreferences(spName, mode);

    public void SetInt(string key, int value) => preferences?.Put(key, value);
    public void SetString(string key, string value) => preferences?.Put(key, value);
    public void SetBool(string key, bool value) => preferences?.Put(key, value);
    public void SetFloat(string key, float value) => preferences?.Put(key, value);
    public int GetInt(string key, int defaultValue) => Get(key, defaultValue);
    public string GetString(string key, string defaultValue) => Get(key, defaultValue);
    public bool GetBool(string key, bool defaultValue) => Get(key, defaultValue);
    public float GetFloat(string key, float defaultValue) => Get(key, defaultValue);
    public void RemoveKey(string key) => preferences?.Remove(key);
    public void ClearAll() => preferences?.Clear();
    public bool HasKey(string key) => preferences?.Contains(key) == true;

    T Get<T>(string key, T defaultValue) => preferences?.Get(key) is T value ? value : defaultValue;
}
