namespace Gloamcraft.Client;

/// <summary>The vertex data of one widget, four vertices a quad.</summary>
public sealed partial class UIGeometry
{
    public readonly BetterList<Vector3> verts = new();
    public readonly BetterList<Vector2> uvs = new();
    public readonly BetterList<Vector2> uvs2 = new();
    public readonly BetterList<Vector2> uvs3 = new();
    public readonly BetterList<Color32> cols = new();

    public bool hasVertices => verts.size > 0;
}
