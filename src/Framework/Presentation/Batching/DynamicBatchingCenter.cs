/*
 * Objects are grouped by material, and a group whose content changed is only marked at first. The
 * rebuild runs in the LateUpdate event, so that many changes in one frame cost a single rebuild
 * per group. Unloading a scene drops the groups, and GetBatch creates new ones on demand.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Maintains a combined mesh for each material. It is rebuilt at the end of a frame in which an object was added, removed or
/// moved.
/// </summary>
public sealed class DynamicBatchingCenter : GenericSingleton<DynamicBatchingCenter>
{
    private readonly Dictionary<Material, BatchGroup> materialToBatchGroup = [];
    private readonly List<BatchGroup> groups = [];

    public DynamicBatchingCenter()
    {
        NEngineEvents.LateUpdate += Rebuild;
        Scenes.SceneUnloaded += _ => Clear();
    }

    public void Add(DynamicBatch batch) => GetBatch(batch.DynamicRenderer.SharedMaterial!).Add(batch);

    public void Remove(DynamicBatch batch) => GetBatch(batch.DynamicRenderer.SharedMaterial!).Remove(batch);

    public void ObjectChanged(DynamicBatch batch) => GetBatch(batch.DynamicRenderer.SharedMaterial!).ForceRebuild = true;

    /// <summary>
    /// New groups enter the dictionary, which serves lookups, and the list, which Rebuild walks, so
    /// both must be changed together. A group without members costs little, because it builds no
    /// container until it is marked.
    /// </summary>
    public BatchGroup GetBatch(Material material)
    {
        if (!materialToBatchGroup.TryGetValue(material, out var group))
        {
            materialToBatchGroup[material] = group = new BatchGroup(material);
            groups.Add(group);
        }

        return group;
    }

    public void Clear()
    {
        materialToBatchGroup.Clear();
        groups.Clear();
    }

    private void Rebuild()
    {
        foreach (var group in groups)
            group.Rebuild();
    }

    /// <summary>The objects with one material, and the renderer that draws them.</summary>
    public sealed class BatchGroup(Material material)
    {
        private readonly HashSet<DynamicBatch> batches = [];
        private MeshPart[] parts = [];
        private MeshRenderer? container;

        public bool ForceRebuild { get; set; }

        public int MemberCount => batches.Count;

        public Mesh? CombinedMesh => container.Alive() ? container.SharedMesh : null;

        /// <summary>
        /// The compound assignment still runs the set operation when the mark is already set, and a
        /// call that changes nothing doesn't erase an earlier mark.
        /// </summary>
        public void Add(DynamicBatch batch) => ForceRebuild |= batches.Add(batch);

        public void Remove(DynamicBatch batch) => ForceRebuild |= batches.Remove(batch);

        public void Rebuild()
        {
            if (!ForceRebuild)
                return;
            ForceRebuild = false;
            // The container is created at the first rebuild, and again if it was destroyed in the
            // meantime.
            container = container.OrNull() ?? CreateContainer();
            if (parts.Length < batches.Count)
                parts = new MeshPart[Math.Max(batches.Count, parts.Length * 2)];
            var count = 0;
            foreach (var batch in batches)
            {
                // Destroyed members and those without a mesh are passed over, so count may be
                // lower than the number of members.
                if (batch.Alive() && batch.DynamicRenderer.SharedMesh is { } mesh)
                    parts[count++] = new MeshPart(mesh, batch.Transform.LocalToWorld);
            }

            container.SharedMesh!.Clear();
            // Only the filled places are combined, since the rest of the array may hold entries of
            // earlier rebuilds. With none, the mesh stays empty.
            if (count > 0)
                container.SharedMesh.Combine(parts.AsSpan(0, count));
        }

        private MeshRenderer CreateContainer()
        {
            var renderer = new SceneObject("DYNAMIC_" + material.Name).AddComponent<MeshRenderer>();
            // Rebuild relies on this mesh and refills it in place. Its vertices are in world
            // coordinates, so the container must stay at the origin, unrotated and unscaled.
            renderer.SharedMesh = new Mesh { Dynamic = true };
            renderer.SharedMaterial = material;
            // The members switch off their own PBRMaterial while they are batched, so the
            // container needs one itself.
            if (material.Shader.IsPbrShader())
                renderer.SceneObject.AddComponent<PBRMaterial>();
            return renderer;
        }
    }
}
