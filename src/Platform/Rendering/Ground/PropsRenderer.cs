namespace Gloamcraft.Platform;

/// <summary>
/// Draws either the flames of a mesh or all other parts. So flames can be animated while the rest of the scenery is cached.
/// </summary>
public sealed class PropsRenderer : Renderer
{
    [Authored(Required = true)] private Mesh? props;
    [Authored] private bool flames;

    private Mesh? share;

    public override Bounds Bounds => share?.Bounds.Transformed(Transform.LocalToWorld) ?? default;

    internal override Mesh? DrawnMesh => share;

    internal override bool IsStatic => !flames;

    protected internal override void EngineAwake()
    {
        var corners = props!.Triangles;
        var kept = new List<int>();
        for (var i = 0; i < corners.Length; i += 3)
        {
            if ((IsFlame(corners[i]) || IsFlame(corners[i + 1]) || IsFlame(corners[i + 2])) == flames)
                kept.AddRange(corners.Slice(i, 3));
        }

        share = props.Excerpt(kept);
        share.Name = Name;
    }

    protected internal override void EngineDestroy() => Destroy(share);

    /// <summary>Returns whether the vertex belongs to a flame, which has both glow and sway.</summary>
    private bool IsFlame(int vertex) =>
        props!.TexCoords(MeshFinish.TraitsChannel) is { IsEmpty: false } traits && traits[vertex] is { x: > 0, y: not 0 };
}
