namespace Gloamcraft.Framework;

public static class PbrMaterialExtensions
{
    public static bool IsPbrShader(this Shader shader) => shader.Name.StartsWith("PBR/", StringComparison.OrdinalIgnoreCase);

    /// <summary>The draw order stays.</summary>
    public static void SwitchShader(this Material material, Shader newShader)
    {
        if (material.Shader == newShader)
            return;
        var queue = material.RenderQueue;
        material.Shader = newShader;
        material.RenderQueue = queue;
    }

    /// <summary>With the right variant, if the renderer has variants.</summary>
    public static void SwitchMaterial(this Renderer renderer, Material? newMaterial)
    {
        if (renderer.GetComponent<PBRMaterial>() is { } pbrMaterial)
            pbrMaterial.Material = newMaterial;
        else
            renderer.SharedMaterial = newMaterial;
    }
}
