namespace Gloamcraft.Framework;

/// <summary>Light from far away: one for the surroundings, one for the figures.</summary>
public sealed class DynamicDirectionalLight : SceneBehaviourProxy
{
    [Authored] private Color lightColor = Color.White;
    [Authored] private LightType lightType;

    public enum LightType
    {
        Environment = 0,
        Character = 1,
    }

    protected override void EngineEnable()
    {
        base.EngineEnable();
        Publish();
    }

    protected override void EngineUpdate() => Publish();

    private void Publish()
    {
        var forward = Transform.Forward;
        var ofCharacters = lightType == LightType.Character;
        Shader.SetGlobalVector(ofCharacters ? "_DirectionalLightDir1" : "_DirectionalLightDir", new Vector4(forward.x, forward.y, forward.z, 0));
        Shader.SetGlobalColor(ofCharacters ? "_DirectionalLightColor1" : "_DirectionalLightColor", lightColor);
    }
}
