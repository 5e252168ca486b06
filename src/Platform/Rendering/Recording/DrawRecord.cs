namespace Gloamcraft.Platform;

/// <summary>A recorded draw command.</summary>
public readonly record struct DrawRecord(
    Renderer? Renderer, Mesh Mesh, Material Material, Shader Shader, ulong Variant, int Pass,
    RenderTarget Target, Matrix4x4 ObjectToWorld, Matrix4x4 ViewProjection);
