namespace Gloamcraft.Platform;

/// <summary>Registers the content files that contain textures and shaders.</summary>
internal static class RenderingLoaders
{
    public static void Register()
    {
        Content.AddLoader(typeof(Texture), [".svg", ".png", ".jpg"], file => new PictureTexture(file));
        Content.AddLoader(typeof(Shader), [".glsl"], Shader.Read);
    }
}
