namespace Gloamcraft.Platform;

/// <summary>A mesh with its transformation, for combining several meshes.</summary>
public readonly record struct MeshPart(Mesh Mesh, Matrix4x4 Matrix);
