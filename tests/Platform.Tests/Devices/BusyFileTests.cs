using System.IO;

namespace Gloamcraft.Platform.Tests;

public sealed class BusyFileTests : IDisposable
{
    private readonly string path = Path.GetTempFileName();

    public void Dispose() => File.Delete(path);

    [Fact]
    public void File_is_read_as_soon_as_the_other_program_closes_it()
    {
        using var other = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        var attempts = 0;
        BusyFile.Retry(() =>
        {
            if (++attempts == 3)
                other.Dispose();
            File.ReadAllBytes(path);
        });
        Assert.Equal(3, attempts);
    }

    [Fact]
    public void Other_errors_are_thrown_at_once()
    {
        var attempts = 0;
        Assert.Throws<FileNotFoundException>(() => BusyFile.Retry(() =>
        {
            attempts++;
            File.ReadAllBytes(path + ".missing");
        }));
        Assert.Equal(1, attempts);
    }
}
