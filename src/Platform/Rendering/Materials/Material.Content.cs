namespace Gloamcraft.Platform;

public sealed partial class Material
{
    /// <summary>
    /// Reads a material. The attributes are the names of the shader's properties, in addition to "shader", "keywords" and
    /// "renderQueue": <c>&lt;Material shader="Group/Name" keywords="A|B" _Color="#ffcc00" _MainTex="Textures/Wood"/&gt;</c>
    /// </summary>
    void ICustomContent.ReadContent(ContentElement element)
    {
        var name = element["shader"] ?? "";
        if (Shader.Find(name) is { } found)
            shader = found;
        else
            element.Report($"there is no shader '{name}'");
        foreach ((var key, var value) in element.Attributes)
        {
            switch (key)
            {
                case "shader":
                    break;
                case "keywords":
                    foreach (var keyword in value.Split(
                        '|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
                    {
                        EnableKeyword(keyword);
                    }

                    break;
                case "renderQueue":
                    RenderQueue = element.Get<int>(key);
                    break;
                default:
                    ReadProperty(element, key);
                    break;
            }
        }
    }

    private void ReadProperty(ContentElement element, string key)
    {
        var id = ShaderProperty.Id(key);
        if (!shader.Defaults.TryGet(id, out var entry))
            element.Report($"the shader '{shader.Name}' has no property '{key}'");
        else if (entry.Kind == PropertyKind.Texture)
            SetTexture(id, element.Get<Texture>(key));
        else if (entry.Kind == PropertyKind.Number)
            SetFloat(id, element.Get<float>(key));
        else if (element[key]!.StartsWith('#'))
            SetColor(id, element.Get<Color>(key));
        else
            SetVector(id, element.Get<Vector4>(key));
    }
}
