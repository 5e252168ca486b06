using System.Globalization;

namespace Gloamcraft.Models;

/// <summary>One preference of the logged-in player. 64-bit numbers and times are stored as decimal text.</summary>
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

    /// <summary>Returns 0 if the value is missing or not a number.</summary>
    public long GetLong() => long.TryParse(GetString(), CultureInfo.InvariantCulture, out var value) ? value : 0;

    public long? TryGetLong() => IsStored ? GetLong() : null;

    public void SetULong(ulong value) => SetString(value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Throws if the value is missing, so check <see cref="IsStored"/> first.</summary>
    public ulong GetULong() => ulong.Parse(GetString(), CultureInfo.InvariantCulture);

    public void SetDateTime(DateTime value) => SetLong(TimeUtils.ToEpochTimestamp(value));

    /// <summary>In local time.</summary>
    public DateTime GetDateTime() => TimeUtils.EpochToLocal(GetLong());

    public DateTime? TryGetDateTime() => IsStored ? GetDateTime() : null;
}
