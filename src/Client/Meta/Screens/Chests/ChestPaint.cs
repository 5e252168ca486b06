namespace Gloamcraft.Client;

/// <summary>Gives the chest below it the colours of its kind.</summary>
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
