using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>What a running program holds on to. Two of them, taken at like moments, show a leak.</summary>
/// <param name="Objects">In all scenes, active or not.</param>
/// <param name="Textures">On the graphics device, as the meshes are.</param>
/// <param name="Bytes">Of the managed heap.</param>
public readonly record struct Census(int Objects, int Textures, int Meshes, long Bytes)
{
    /// <summary>Runs a frame, in which the device frees what was collected.</summary>
    public static Census Take(TestHost host)
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        host.Step();
        var objects =
            Scenes.All.SelectMany(scene => scene.Roots).Sum(root => root.GetComponentsInChildren<Transform>(true).Count);
        return new Census(
            objects, Graphics.Device.Textures, Graphics.Device.Meshes, GC.GetTotalMemory(forceFullCollection: true));
    }
}
