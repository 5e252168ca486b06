namespace Gloamcraft.Platform;

/// <summary>The kinds of content files that belong to drawing.</summary>
internal static class RenderingLoaders
{
    public static void Register()
    {
        Content.AddLoader(typeof(Texture), [".svg", ".png", ".jpg"], file => new PictureTexture(file));
        Content.AddLoader(typeof(Shader), [".glsl"], Shader.Read);
    }
}
