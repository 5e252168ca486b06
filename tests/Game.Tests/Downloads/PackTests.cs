using System.IO;
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Platform;
using Bundle = Gloamcraft.Platform.Bundle;

namespace Gloamcraft.Game.Tests;

[Collection(nameof(Serial))]
public class PackTests
{
    [Fact]
    public void Packed_mechanics_contain_every_record()
    {
        Content.Open();
        var folder = Directory.CreateTempSubdirectory("pack").FullName;
        try
        {
            Assert.Equal(0, CommandLine.Run(["pack", folder, "--version", "7"]));
            var embedded = File.ReadAllBytes(Path.Combine(folder, "Package/Settings/game_mechanics"));
            Assert.True(File.Exists(Path.Combine(folder, "Settings/GameMechanics/7/StandaloneWindows/game_mechanics.gzip")));
            var bundle = Bundle.Open(embedded)!;
            var names = Content.List("GameMechanics").Select(path => path[(path.LastIndexOf('/') + 1)..]).ToList();
            Assert.NotEmpty(names);
            Assert.Equal(names.Count, names.Distinct(StringComparer.OrdinalIgnoreCase).Count());
            Assert.All(names, name => Assert.NotNull(bundle.Load<BaseMechanicsSettings>(name)));
            bundle.Unload(true);
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }
}
