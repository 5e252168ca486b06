namespace Gloamcraft.Platform;

/// <summary>Shader values for a single renderer, so that many renderers can share a material.</summary>
public sealed class PropertyBlock
{
    internal PropertyTable Table { get; } = new();

    public void SetFloat(int id, float value) => Table.Set(id, value);
    public void SetVector(int id, Vector4 value) => Table.Set(id, value);
    public void SetColor(int id, Color value) => Table.Set(id, new Vector4(value.r, value.g, value.b, value.a));
    public void SetTexture(int id, Texture? value) => Table.Set(id, value);

    public void Clear() => Table.Clear();
}
