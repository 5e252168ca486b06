using System.Threading.Tasks;

namespace Gloamcraft.Platform;

/// <summary>
/// The objects that a camera draws, sorted by sorting order, render queue, distance and age. The nearest opaque objects come
/// first, but the farthest transparent ones. An opaque object that is fading counts as transparent.
/// </summary>
internal sealed class DrawQueue
{
    /// <summary>The last render queue for opaque objects.</summary>
    private const int LastSolidQueue = 2500;
    private const int FadingQueue = 3000;

    private struct Item
    {
        public int SortingOrder;
        public int RenderQueue;
        public float Distance;
        public long Age;
        public bool IsFading;
        public Renderer Renderer;
        public Mesh Mesh;
        public Material Material;
    }

    private static readonly Comparison<Item> Order = (a, b) =>
    {
        var difference = a.SortingOrder.CompareTo(b.SortingOrder);
        if (difference == 0)
            difference = a.RenderQueue.CompareTo(b.RenderQueue);
        if (difference == 0)
            difference = a.Distance.CompareTo(b.Distance);
        return difference == 0 ? a.Age.CompareTo(b.Age) : difference;
    };

    private Item[] items = new Item[64];
    private int count;

    public void Add(Renderer renderer, Mesh mesh, Material material, float distance)
    {
        if (count == items.Length)
            Array.Resize(ref items, count * 2);
        var isFading = material.Shader.Source.Fades && material.OpacityUnder(renderer.Properties) < 1;
        var queue = isFading ? Math.Max(material.RenderQueue, FadingQueue) : material.RenderQueue;
        items[count++] = new Item
        {
            SortingOrder = renderer.SortingOrder,
            RenderQueue = queue,
            Distance = queue > LastSolidQueue ? -distance : distance,
            Age = renderer.InstanceId,
            IsFading = isFading,
            Renderer = renderer,
            Mesh = mesh,
            Material = material,
        };
    }

    public bool IsEmpty => count == 0;

    /// <summary>Returns a hash that changes when different objects, positions or shaders are drawn.</summary>
    public int Fingerprint()
    {
        var hash = new HashCode();
        foreach (ref var item in items.AsSpan(0, count))
        {
            var place = FrozenScenery.HashOf(item.Renderer.ObjectToWorld);
            hash.Add(HashCode.Combine(item.Renderer, item.Material.Shader, item.Material.Variant, place));
        }
        return hash.ToHashCode();
    }

    /// <summary>The queue must only contain opaque objects.</summary>
    public float MeanDistance()
    {
        var sum = 0f;
        foreach (ref var item in items.AsSpan(0, count))
            sum += item.Distance;
        return sum / count;
    }

    public void Sort() => items.AsSpan(0, count).Sort(Order);

    /// <summary>
    /// Draws everything. If there is a replacement shader, only objects whose shader has the same value for the tag are drawn.
    /// </summary>
    public void Draw(GraphicsDevice device, Shader? replacement, string tag)
    {
        if (!device.IsIdle && device is not RecordingDevice)
            PaintNewTextures();
        for (var i = 0; i < count; i++)
        {
            ref var item = ref items[i];
            var shader = item.Material.Shader;
            var variant = item.Material.Variant;
            if (replacement != null)
            {
                if (item.IsFading || tag.Length > 0 && replacement.Tag(tag) != shader.Tag(tag))
                    continue;
                shader = replacement;
                variant = replacement.VariantOf(item.Material.EnabledKeywords);
            }
            var command = new DrawCommand
            {
                Renderer = item.Renderer,
                Mesh = item.Mesh,
                Material = item.Material,
                Shader = shader,
                Variant = variant,
                ObjectToWorld = item.Renderer.ObjectToWorld,
            };
            for (command.Pass = 0; command.Pass < shader.PassCount; command.Pass++)
            {
                if (item.IsFading)
                    DrawFading(device, command);
                else
                    device.Draw(command);
            }
        }
    }

    /// <summary>
    /// Uses several threads to paint the textures that are drawn for the first time. A new screen has many of them, and the
    /// device would paint one after the other.
    /// </summary>
    private void PaintNewTextures()
    {
        HashSet<Lazy<PaintedPixels>>? drawings = null;
        foreach (ref var item in items.AsSpan(0, count))
        {
            if (item.Material.MainTexture?.PlanDrawing() is { IsValueCreated: false } drawing)
                (drawings ??= []).Add(drawing);
        }
        if (drawings != null)
            Parallel.ForEach(drawings, static drawing => _ = drawing.Value);
    }

    /// <summary>
    /// Draws the depth first, so that only the nearest faces are visible. Otherwise a figure's limbs could be seen through its
    /// body.
    /// </summary>
    private static void DrawFading(GraphicsDevice device, DrawCommand command)
    {
        var solid = command.Shader.Source.Passes[command.Pass].State;
        command.State = solid.DepthOnly;
        device.Draw(command);
        command.State = solid.SeeThrough;
        device.Draw(command);
    }

    /// <summary>Removes all references, so that destroyed objects can be collected.</summary>
    public void Clear()
    {
        Array.Clear(items, 0, count);
        count = 0;
    }
}
