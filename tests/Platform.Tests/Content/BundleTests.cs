using System.IO;
using System.IO.Compression;

namespace Gloamcraft.Platform.Tests;

public sealed class BundleTests : IDisposable
{
    private readonly Stage stage = new(("Loose/Button.xml", "<Object><Widget Title='loose'/></Object>"));

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Bundle_loads_its_own_files_and_takes_references_from_loose_content()
    {
        var bytes = new MemoryStream();
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create, leaveOpen: true))
        {
            using var writer = new StreamWriter(archive.CreateEntry("Cards/Frame.xml").Open());
            writer.Write("<Object><Widget Title='packed' Other='Loose/Button'/></Object>");
        }
        var bundle = Bundle.Open(bytes.ToArray())!;
        Assert.True(bundle.Contains("Frame.asset"));
        Assert.False(bundle.Contains("Loose/Button"));
        var frame = bundle.Load<Widget>("cards/frame")!;
        Assert.Same(frame, bundle.Load<Widget>("Frame"));
        Assert.Equal("packed loose", $"{frame.Title} {frame.Other.Title}");
        bundle.Unload(withObjects: true);
        Assert.False(frame.Alive());
        Assert.True(Content.Load<SceneObject>("Loose/Button").Alive());
        Assert.Null(Bundle.Open([1, 2, 3]));
    }

    [Fact]
    public void No_file_name_leads_out_of_the_package()
    {
        var package = Package.Open(Path.Combine(stage.ContentFolder, "Loose"));
        Assert.NotNull(package.Read("Button.xml"));
        stage.Write("Secret.txt", "x");
        Assert.Null(package.Read("../Secret.txt"));
    }
}
