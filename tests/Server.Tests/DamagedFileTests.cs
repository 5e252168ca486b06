using System.IO;

namespace Gloamcraft.Server.Tests;

public sealed class DamagedFileTests : IDisposable
{
    private readonly TestWorld world = new();

    public DamagedFileTests() => world.Join("Morgana");

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(Damage.Truncated)]
    [InlineData(Damage.Garbage)]
    [InlineData(Damage.Empty)]
    [InlineData(Damage.Flipped)]
    public void Damaged_database_is_refused_and_left_unchanged_and_its_backup_opens(Damage damage)
    {
        var file = world.CopyFiles();
        new Database(file).Dispose();
        var copy = File.ReadAllBytes(file);
        // Change a value that is in no index, so that SQLite's own page check finds nothing.
        var damaged = damage.DoTo(file, within: "VictoryChests"u8);

        Assert.Contains($"'{file}' is damaged", Assert.Throws<IOException>(() => new Database(file)).Message);

        Assert.Equal(damaged, File.ReadAllBytes(file));
        File.WriteAllBytes(file, copy);
        using var database = new Database(file);
        Assert.Equal(["Morgana"], database.Read("SELECT name FROM players", row => row.GetString(0)));
    }

    [Fact]
    public void Write_ahead_log_of_a_crash_is_kept_if_the_database_was_emptied()
    {
        var file = world.CopyFiles();
        var log = File.ReadAllBytes(file + "-wal");
        Damage.Empty.DoTo(file);

        Assert.Throws<IOException>(() => new Database(file));

        Assert.Equal(log, File.ReadAllBytes(file + "-wal"));
    }

    [Fact]
    public void Missing_database_is_created_anew_despite_a_leftover_write_ahead_log()
    {
        var file = world.CopyFiles();
        File.Delete(file);

        using var database = new Database(file);

        Assert.Empty(database.Read("SELECT name FROM sqlite_schema WHERE name = 'players'", row => row.GetString(0)));
    }
}
