namespace Gloamcraft.Framework;

public static partial class TextureExtensions
{
    /// <summary>Returns a copy whose pixels can be read.</summary>
    public static Texture GetReadableCopy(this Texture texture)
    {
        var target = new RenderTarget(texture.Width, texture.Height);
        Graphics.Blit(texture, target);
        var copy = target.GetTexture2D();
        EngineObject.DestroyNow(target);
        return copy;
    }

    public static Texture GetTexture2D(this RenderTarget renderTexture)
    {
        var copy = new Texture(renderTexture.PixelWidth, renderTexture.PixelHeight, renderTexture.Name);
        copy.SetPixels(renderTexture.ReadPixels());
        return copy;
    }
}
