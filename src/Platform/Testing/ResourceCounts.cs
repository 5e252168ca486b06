using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>The objects that exist in a running program. Comparing two of these shows memory leaks.</summary>
/// <param name="Objects">The number of scene objects, including inactive ones.</param>
/// <param name="Textures">The number of textures on the graphics device. The next parameter is that of meshes.</param>
/// <param name="Bytes">The size of the managed heap.</param>
public readonly record struct ResourceCounts(int Objects, int Textures, int Meshes, long Bytes)
{
    /// <summary>Runs a frame, in which the device releases the memory of collected objects.</summary>
    public static ResourceCounts Measure(TestHost host)
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        host.Step();
        var objects =
            Scenes.All.SelectMany(scene => scene.Roots).Sum(root => root.GetComponentsInChildren<Transform>(true).Count);
        return new ResourceCounts(
            objects, Graphics.Device.Textures, Graphics.Device.Meshes, GC.GetTotalMemory(forceFullCollection: true));
    }
}
