namespace Gloamcraft.Framework;

/// <summary>A directional light. There is one for the scenery and one for the figures.</summary>
public sealed class DynamicDirectionalLight : SceneBehaviourProxy
{
    /// <summary>The names of the shader properties, indexed by <see cref="LightType"/>.</summary>
    private static readonly (string Direction, string Color)[] Properties =
        [("_DirectionalLightDir", "_DirectionalLightColor"), ("_DirectionalLightDir1", "_DirectionalLightColor1")];

    [Authored] private Color lightColor = Color.White;
    [Authored] private LightType lightType;

    public enum LightType
    {
        Environment = 0,
        Character = 1,
    }

    /// <summary>Gives a material its own light, which replaces both lights of the scene.</summary>
    public static void ShineOn(Material material, Vector3 direction, Color color)
    {
        foreach (var names in Properties)
        {
            material.SetVector(names.Direction, direction);
            material.SetColor(names.Color, color);
        }
    }

    protected override void EngineEnable()
    {
        base.EngineEnable();
        Publish();
    }

    protected override void EngineUpdate() => Publish();

    private void Publish()
    {
        var (direction, color) = Properties[(int)lightType];
        Shader.SetGlobalVector(direction, Transform.Forward);
        Shader.SetGlobalColor(color, lightColor);
    }
}
