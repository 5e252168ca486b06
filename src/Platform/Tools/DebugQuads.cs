/*
 * Collects rectangles as four vertices each in parallel lists, which Draw copies into one mesh and
 * draws in a single call. Add converts pixels to clip coordinates at once, so Draw needs only the
 * identity matrix. The rectangles stay until Clear, which DebugGui calls when a new frame begins.
 */
using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>Rectangles that are drawn together. Positions are in pixels from the top left corner.</summary>
internal sealed class DebugQuads
{
    private static Font? font;

    private readonly List<Vector3> positions = [];
    private readonly List<Color32> colors = [];
    private readonly List<Vector2> texCoords = [];
    private readonly Mesh mesh = new() { Name = "Tools", Dynamic = true };
    private Material? material;

    public static Font Font => font.Alive() ? font : font = new Font();

    public void Clear()
    {
        positions.Clear();
        colors.Clear();
        texCoords.Clear();
    }

    public void Add(Rect box, Color color, Vector2 lowerLeft, Vector2 upperRight)
    {
        float left = Across(box.x), right = Across(box.XMax), top = Up(box.y), bottom = Up(box.YMax);
        // The corners go from bottom left over top left and top right to bottom right. The texture
        // coordinates below must keep this order.
        positions.AddRange([new(left, bottom), new(left, top), new(right, top), new(right, bottom)]);
        texCoords.AddRange([lowerLeft, new(lowerLeft.x, upperRight.y), upperRight, new(upperRight.x, lowerLeft.y)]);
        Color32 tint = color;
        colors.AddRange([tint, tint, tint, tint]);
    }

    /// <summary>Without a texture, the shader for text draws plain colours.</summary>
    public void Draw(Texture? texture, Font of)
    {
        mesh.SetPositions(CollectionsMarshal.AsSpan(positions));
        mesh.SetColors(CollectionsMarshal.AsSpan(colors));
        // Four vertices make one rectangle, so 8 positions give 2.
        QuadStrips.Fill(mesh, positions.Count / 4);
        mesh.SetTexCoords(0, CollectionsMarshal.AsSpan(texCoords));
        if (!material.Alive())
            material = new Material(of.Material.Shader);
        material.MainTexture = texture;
        Graphics.DrawNow(mesh, material, Matrix4x4.Identity);
    }

    private static float Across(float pixels) => pixels / Screen.Width * 2 - 1;

    /// <summary>
    /// Pixels count downwards, clip coordinates upwards: at a height of 1000, 0 becomes 1 and 750
    /// becomes -0.5.
    /// </summary>
    private static float Up(float pixels) => 1 - pixels / Screen.Height * 2;
}
