namespace Gloamcraft.Platform;

/// <summary>A mesh and where to put it when meshes are combined.</summary>
public readonly record struct MeshPart(Mesh Mesh, Matrix4x4 Matrix);
