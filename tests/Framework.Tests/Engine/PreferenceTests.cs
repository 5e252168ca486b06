/*
 * Checks that preferences survive the way through their stored text, whatever the culture, and
 * that missing or unreadable values have defined results. PlayerPrefVariables keeps one variable
 * object per key in static state, so the constructor clears it before each test. Calling Forget
 * between writing and reading makes a test read the stored text instead of a remembered value.
 */
using System.Globalization;

namespace Gloamcraft.Framework.Tests;

public class PreferenceTests : IDisposable
{
    private readonly Stage stage = new();

    public PreferenceTests() => PlayerPrefVariables.Forget();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Stored_values_are_read_in_any_culture()
    {
        var date = new DateTime(2026, 3, 9, 13, 5, 7);
        var culture = CultureInfo.CurrentCulture;
        try
        {
            // German writes 1.5 with a comma, and Saudi Arabia uses another calendar, so text
            // written or parsed with the current culture would not give the same values back.
            CultureInfo.CurrentCulture = new CultureInfo("de-DE");
            PlayerPrefVariables.GetDateTime("date").Value = date;
            PlayerPrefVariables.GetLong("long").Value = -1234567890123;
            PlayerPrefVariables.GetFloat("float").Value = 1.5f;
            PlayerPrefVariables.GetBool("bool").Value = true;
            PlayerPrefVariables.Forget();
            CultureInfo.CurrentCulture = new CultureInfo("ar-SA");
            Assert.Equal(date, PlayerPrefVariables.GetDateTime("date").Value);
            Assert.Equal(-1234567890123, PlayerPrefVariables.GetLong("long").Value);
            Assert.Equal(1.5f, PlayerPrefVariables.GetFloat("float").Value);
            Assert.True(PlayerPrefVariables.GetBool("bool").Value);
        }
        finally
        {
            // Other tests run on the same thread and must not inherit the Arabic culture.
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Fact]
    public void Preference_key_has_one_variable_of_one_type()
    {
        var number = PlayerPrefVariables.GetInt("key");
        // The flag isUserSpecific does not make a second variable: the key alone decides. Asking
        // for another type fails, since one stored text cannot serve both.
        Assert.Same(number, PlayerPrefVariables.GetInt("key", isUserSpecific: true));
        var error = Assert.Throws<InvalidOperationException>(() => PlayerPrefVariables.GetBool("key"));
        Assert.Equal("Key 'key' is already initialized as key of different type.", error.Message);
        Assert.Throws<ArgumentNullException>(() => PlayerPrefVariables.GetInt(" "));
    }

    [Fact]
    public void Unreadable_value_counts_as_missing()
    {
        Preferences.Set("long", "abc");
        var variable = PlayerPrefVariables.GetLong("long");
        // Text that is no number makes HasValue false, Value the default 0 and GetValueOrDefault
        // the given 7. Assigning Value afterwards overwrites the bad text.
        Assert.Equal((false, 0L, 7L), (variable.HasValue, variable.Value, variable.GetValueOrDefault(7)));
        variable.Value = 7;
        Assert.Equal("7", Preferences.GetText("long"));
        variable.DeleteKey();
        Assert.False(Preferences.Has("long"));
        Assert.Equal("", Storage.Instance.GetStringForKey("other"));
    }

    [Fact]
    public void Arrays_are_stored_as_lines()
    {
        Assert.True(PlayerPrefsArray.SetStringArray("array", ["a", null, "b\nc"]));
        Assert.False(PlayerPrefsArray.SetStringArray("array", []));
        // Elements are joined by line breaks, so three go in and four come out: null returns as an
        // empty text, and "b\nc" as two elements. Storing the empty array was refused and left the
        // earlier one in place.
        Assert.Equal(["a", "", "b", "c"], PlayerPrefsArray.GetStringArray("array", "", 0));
        // A missing key gives an array of the requested size filled with the default.
        Assert.Equal(["x", "x"], PlayerPrefsArray.GetStringArray("missing", "x", 2));
    }
}
