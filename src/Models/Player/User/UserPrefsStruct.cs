using System.Globalization;

namespace Gloamcraft.Models;

/// <summary>One preference of whoever is logged in. Wide numbers and times are stored as decimal text.</summary>
public readonly record struct UserPrefsStruct(string Key)
{
    public bool IsStored => Preferences.Has(StoredKey);

    private string StoredKey => UserPlayerPrefs.UserKey(Key);

    public void Clear() => Preferences.Delete(StoredKey);

    public void SetString(string value) => Preferences.Set(StoredKey, value);

    public string GetString() => Preferences.GetText(StoredKey);

    public void SetInt(int value) => Preferences.Set(StoredKey, value);

    public int GetInt() => Preferences.GetInt(StoredKey);

    public int? TryGetInt() => IsStored ? GetInt() : null;

    public void SetLong(long value) => SetString(value.ToString(CultureInfo.InvariantCulture));

    /// <summary>0 for what is missing or no number.</summary>
    public long GetLong() => long.TryParse(GetString(), CultureInfo.InvariantCulture, out var value) ? value : 0;

    public long? TryGetLong() => IsStored ? GetLong() : null;

    public void SetULong(ulong value) => SetString(value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Throws for what is missing: ask <see cref="IsStored"/> first.</summary>
    public ulong GetULong() => ulong.Parse(GetString(), CultureInfo.InvariantCulture);

    public void SetDateTime(DateTime value) => SetLong(TimeUtils.ToEpochTimestamp(value));

    /// <summary>In local time.</summary>
    public DateTime GetDateTime() => TimeUtils.EpochToLocal(GetLong());

    public DateTime? TryGetDateTime() => IsStored ? GetDateTime() : null;
}
