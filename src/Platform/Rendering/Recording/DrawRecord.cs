namespace Gloamcraft.Platform;

/// <summary>One thing that was drawn, in drawing order.</summary>
public readonly record struct DrawRecord(
    Renderer? Renderer, Mesh Mesh, Material Material, Shader Shader, ulong Variant, int Pass,
    RenderTarget Target, Matrix4x4 ObjectToWorld, Matrix4x4 ViewProjection);
