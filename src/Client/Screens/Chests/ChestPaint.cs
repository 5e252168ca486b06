namespace Gloamcraft.Client;

/// <summary>Applies the colours of the chest type to the mesh below this object.</summary>
public sealed class ChestPaint : Component, IMeshPaint
{
    [Authored] private Color wood = Color.White;
    [Authored] private Color metal = Color.White;
    [Authored] private Color gem = Color.White;

    public Color32 Paint(Color32 ink)
    {
        Color shares = ink;
        return (wood * shares.r + metal * shares.g + gem * shares.b).WithAlpha(1);
    }

    protected override void EngineAwake()
    {
        foreach (var part in SceneObject.GetComponentsInChildren<MeshRenderer>(true))
        {
            var paint = part.Overrides();
            paint.SetColor(ShaderProperty.Id("_Wood"), wood);
            paint.SetColor(ShaderProperty.Id("_Metal"), metal);
            paint.SetColor(ShaderProperty.Id("_Gem"), gem);
        }
    }
}
