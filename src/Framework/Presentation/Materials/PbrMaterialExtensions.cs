namespace Gloamcraft.Framework;

public static class PbrMaterialExtensions
{
    public static bool IsPbrShader(this Shader shader) => shader.Name.StartsWith("PBR/", StringComparison.OrdinalIgnoreCase);

    /// <summary>Changes the shader and keeps the render queue.</summary>
    public static void SwitchShader(this Material material, Shader newShader)
    {
        if (material.Shader == newShader)
            return;
        var queue = material.RenderQueue;
        material.Shader = newShader;
        material.RenderQueue = queue;
    }

    /// <summary>Changes the material, and selects the correct shader variant if there are any.</summary>
    public static void SwitchMaterial(this Renderer renderer, Material? newMaterial)
    {
        if (renderer.GetComponent<PBRMaterial>() is { } pbrMaterial)
            pbrMaterial.Material = newMaterial;
        else
            renderer.SharedMaterial = newMaterial;
    }
}
