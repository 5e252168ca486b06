namespace Gloamcraft.Client;

/// <summary>A picture with a given height, or one that fills the screen.</summary>
public sealed class TitlePicture : TitleLayer
{
    /// <summary>Slightly larger than the screen, so that no edge becomes visible when the layer moves.</summary>
    private const float Spare = 1.08f;

    [Authored(Required = true)] private Texture? picture;
    [Authored] private float size;

    /// <summary>
    /// The share of the layer's height that the picture covers, from the bottom. The empty part above is not drawn.
    /// </summary>
    [Authored] private float part = 1;

    public void Show(Texture shown)
    {
        picture = shown;
        Show(shown, Drawn.SharedMaterial!);
    }

    protected override Material MakeMaterial() => MaterialOf(picture);

    protected override void Fill()
    {
        if (!picture.Alive())
            return;
        var aspect = picture!.Width * part / picture.Height;
        var tall = size > 0 ? size : MathF.Max(1, (float)Screen.Width / Screen.Height / aspect) * Spare;
        float x = tall * aspect / 2, low = -tall / 2, high = low + tall * part;
        var white = new Color32(255, 255, 255, 255);
        Mesh.SetPositions([new(-x, low, 0), new(-x, high, 0), new(x, high, 0), new(x, low, 0)]);
        Mesh.SetTexCoords(0, [new(0, 0), new(0, 1), new(1, 1), new(1, 0)]);
        Mesh.SetColors([white, white, white, white]);
        Mesh.SetTriangles([0, 1, 2, 0, 2, 3]);
        Mesh.RecalculateBounds();
    }
}
