namespace Gloamcraft.Platform;

/// <summary>A shader with values for its properties and a set of keywords.</summary>
public sealed partial class Material : EngineObject, ICustomContent
{
    private readonly PropertyTable properties = new();
    private readonly List<string> keywords = [];
    private Shader shader;
    private int? renderQueue;
    private ulong? variant;

    /// <summary>Used by the content reader.</summary>
    private Material() => shader = BuiltIn.CopyShader;

    public Material(Shader shader) => this.shader = shader;

    /// <summary>Creates a copy with the same shader, values, keywords and render queue.</summary>
    public Material(Material source)
    {
        shader = source.shader;
        Name = source.Name;
        CopyPropertiesFrom(source);
    }

    /// <summary>Changing the shader keeps the values, and also the render queue if one was set.</summary>
    public Shader Shader
    {
        get => shader;
        set
        {
            shader = value;
            variant = null;
        }
    }

    /// <summary>The render queue of the shader, unless another one was set.</summary>
    public int RenderQueue
    {
        get => renderQueue ?? shader.RenderQueue;
        set => renderQueue = value;
    }

    public Texture? MainTexture
    {
        get => GetTexture(ShaderProperty.MainTexture);
        set => SetTexture(ShaderProperty.MainTexture, value);
    }

    public Vector2 MainTextureOffset
    {
        get => GetTextureOffset(ShaderProperty.MainTexture);
        set => SetTextureFrame(ShaderProperty.MainTexture, MainTextureScale, value);
    }

    public Vector2 MainTextureScale
    {
        get => GetTextureScale(ShaderProperty.MainTexture);
        set => SetTextureFrame(ShaderProperty.MainTexture, value, MainTextureOffset);
    }

    public Color Color
    {
        get => GetColor(ShaderProperty.Color);
        set => SetColor(ShaderProperty.Color, value);
    }

    internal PropertyTable Properties => properties;

    public void CopyPropertiesFrom(Material source)
    {
        properties.CopyFrom(source.properties);
        keywords.Clear();
        keywords.AddRange(source.keywords);
        renderQueue = source.renderQueue;
        variant = null;
    }

    /// <summary>Returns whether the shader declares the property or the material has a value for it.</summary>
    public bool HasProperty(int id) => shader.Defaults.Contains(id) || properties.Contains(id);
    public bool HasProperty(string name) => HasProperty(ShaderProperty.Id(name));

    public void SetFloat(int id, float value) => properties.Set(id, value);
    public void SetVector(int id, Vector4 value) => properties.Set(id, value);
    public void SetColor(int id, Color value) => properties.Set(id, new Vector4(value.r, value.g, value.b, value.a));
    public void SetTexture(int id, Texture? value) => properties.Set(id, value);
    public void SetFloats(int id, ReadOnlySpan<float> values) => properties.Set(id, values);
    public void SetVectors(int id, ReadOnlySpan<Vector4> values) => properties.Set(id, values);

    public void SetFloat(string name, float value) => SetFloat(ShaderProperty.Id(name), value);
    public void SetVector(string name, Vector4 value) => SetVector(ShaderProperty.Id(name), value);
    public void SetColor(string name, Color value) => SetColor(ShaderProperty.Id(name), value);
    public void SetTexture(string name, Texture? value) => SetTexture(ShaderProperty.Id(name), value);
    public void SetVectors(string name, ReadOnlySpan<Vector4> values) => SetVectors(ShaderProperty.Id(name), values);

    public float GetFloat(int id) => Find(id).Value.x;
    public Vector4 GetVector(int id) => Find(id).Value;
    public Texture? GetTexture(int id) => Find(id).Reference as Texture;
    public float GetFloat(string name) => GetFloat(ShaderProperty.Id(name));
    public Color GetColor(string name) => GetColor(ShaderProperty.Id(name));
    public Texture? GetTexture(string name) => GetTexture(ShaderProperty.Id(name));

    public Color GetColor(int id)
    {
        var value = Find(id).Value;
        return new Color(value.x, value.y, value.z, value.w);
    }

    public Vector2 GetTextureScale(int id)
    {
        var frame = Frame(id);
        return new Vector2(frame.x, frame.y);
    }

    public Vector2 GetTextureOffset(int id)
    {
        var frame = Frame(id);
        return new Vector2(frame.z, frame.w);
    }

    public void SetTextureFrame(int id, Vector2 scale, Vector2 offset)
    {
        // Without this, setting only the scale and offset would replace the shader's default texture by an empty one.
        if (!properties.Contains(id))
            properties.Set(id, GetTexture(id));
        properties.SetFrame(id, new Vector4(scale.x, scale.y, offset.x, offset.y));
    }

    public IReadOnlyList<string> Keywords => keywords;
    internal List<string> EnabledKeywords => keywords;

    public void EnableKeyword(string keyword)
    {
        if (keywords.Contains(keyword))
            return;
        keywords.Add(keyword);
        variant = null;
    }

    public void DisableKeyword(string keyword)
    {
        if (keywords.Remove(keyword))
            variant = null;
    }

    /// <summary>The bits of the shader's keywords that are enabled.</summary>
    internal ulong Variant => variant ??= shader.VariantOf(keywords);

    /// <summary>Returns the opacity from 0 to 1. Values of the renderer have priority over those of the material.</summary>
    internal float OpacityUnder(PropertyBlock? block) =>
        Find(ShaderProperty.Alpha, block).x * Find(ShaderProperty.Color, block).w;

    private Vector4 Find(int id, PropertyBlock? block) =>
        block != null && block.Table.TryGet(id, out var entry) ? entry.Value : Find(id).Value;

    private PropertyTable.Entry Find(int id) =>
        properties.TryGet(id, out var entry) || shader.Defaults.TryGet(id, out entry) ? entry : default;

    private Vector4 Frame(int id) =>
        properties.TryGet(id, out var entry) && entry.Kind == PropertyKind.Texture
            ? entry.Frame
            : PropertyTable.WholeFrame;
}
