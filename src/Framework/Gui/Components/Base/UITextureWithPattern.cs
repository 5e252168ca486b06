namespace Gloamcraft.Framework;

/// <summary>A picture with a pattern on top, which has the same scale on every widget.</summary>
public class UITextureWithPattern : UITexture
{
    /// <summary>The size in pixels after which the pattern repeats.</summary>
    [Authored] private Vector2 tillingInPixels = new(255f, 256f);
    [Authored] private Vector2 offset = new(0.1f, 0.1f);

    public override void OnFill(
        BetterList<Vector3> verts, BetterList<Vector2> uvs, BetterList<Color32> cols, BetterList<Vector2> uvs2,
        BetterList<Vector2> uvs3)
    {
        base.OnFill(verts, uvs, cols, uvs2, uvs3);
        for (var i = uvs2.size; i < verts.size; i++)
            uvs2.Add((Vector2)verts[i] / tillingInPixels + offset);
    }
}
