using System.IO;

namespace Gloamcraft.Platform.Tests;

public sealed class PreferencesTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private string Current => Path.Combine(folder, "preferences.json");

    private static void Restart(string folder) => Preferences.Open(folder);

    [Fact]
    public void Values_of_every_kind_are_read_as_written()
    {
        Restart(folder);
        Preferences.Set("number", int.MinValue);
        Preferences.Set("float", 0.1f);
        Preferences.Set("endless", float.PositiveInfinity);
        Preferences.Set("text", "Grüße, \"世界\"\n");
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        Preferences.Save();
        Restart(folder);
        Assert.Equal(int.MinValue, Preferences.GetInt("number"));
        Assert.Equal(0.1f, Preferences.GetFloat("float"));
        Assert.Equal(float.PositiveInfinity, Preferences.GetFloat("endless"));
        Assert.Equal("Grüße, \"世界\"\n", Preferences.GetText("text"));
        Assert.False(Preferences.Has("gone"));
        // A key that holds a text has no number.
        Assert.Equal(7, Preferences.GetInt("text", 7));
    }

    [Fact]
    public void Changes_are_saved_automatically_after_a_second()
    {
        using var host = TestHost.Start(dataFolder: folder);
        Preferences.Set("key", 1);
        host.Step(0.5);
        Assert.False(File.Exists(Current));
        host.Step(0.6);
        Assert.True(File.Exists(Current));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Current));
    }

    [Fact]
    public void Failed_save_is_repeated_later_or_at_the_end()
    {
        using var host = TestHost.Start(dataFolder: folder);
        host.Expect("could not be saved");
        // A folder with the name of the new file prevents saving for any user, including root.
        var obstacle = Directory.CreateDirectory(Path.Combine(folder, "preferences.new", "in the way")).Parent!;
        Preferences.Set("key", 1);
        host.Step(1.1);
        Assert.False(File.Exists(Current));
        obstacle.Delete(recursive: true);
        host.Step(11);
        Assert.Contains("\"key\": 1", File.ReadAllText(Current));

        obstacle.CreateSubdirectory("in the way");
        Preferences.Set("key", 2);
        host.Step(1.1);
        obstacle.Delete(recursive: true);
        Host.Stop();
        Assert.Contains("\"key\": 2", File.ReadAllText(Current));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{ \"key\": 2, ")]
    [InlineData("[]")]
    [InlineData("{ \"key\": 1e99 }")]
    [InlineData("{ \"key\": 3, \"(checksum)\": 5 }")]
    public void Damaged_file_is_renamed_and_the_previous_one_is_used(string broken)
    {
        Restart(folder);
        Preferences.Set("key", 1);
        Preferences.Save();
        Preferences.Set("key", 2);
        Preferences.Save();
        File.WriteAllText(Current, broken);
        Restart(folder);
        Assert.Equal(1, Preferences.GetInt("key"));
        Assert.Equal(broken, File.ReadAllText(Preferences.SetAside!));
    }

    [Fact]
    public void Incomplete_new_file_is_ignored()
    {
        Restart(folder);
        Preferences.Set("key", 1);
        Preferences.Save();
        File.WriteAllText(Path.Combine(folder, "preferences.new"), "{ \"ke");
        Restart(folder);
        Assert.Equal(1, Preferences.GetInt("key"));
        Preferences.Set("key", 2);
        Preferences.Save();
        Restart(folder);
        Assert.Equal(2, Preferences.GetInt("key"));
    }
}
