namespace Gloamcraft.Framework;

/// <summary>A point light, such as that of a flame or spell.</summary>
public sealed class DynamicPointLight : SceneBehaviourProxy
{
    [Authored] private float affectDistance = 2;
    [Authored] private Color lightColor = new(1, 1, 1, 0.25f);

    public float AffectDistance
    {
        get => affectDistance;
        set
        {
            affectDistance = value;
            DistanceParameter = 1 / value;
        }
    }

    public Color LightColor
    {
        get => lightColor;
        set => lightColor = value;
    }

    public float DistanceParameter { get; private set; }

    /// <summary>The position, and in w how fast the light decreases with the distance.</summary>
    public Vector4 PositionParameter => new(Transform.Position.x, Transform.Position.y, Transform.Position.z, DistanceParameter);

    protected override void EngineEnable()
    {
        base.EngineEnable();
        Register();
    }

    /// <summary>Registers again, because the manager may not have existed when the light was enabled.</summary>
    protected override void EngineStart()
    {
        base.EngineStart();
        Register();
    }

    protected override void EngineDisable()
    {
        LightingManager.Instance?.RemoveLight(this);
        base.EngineDisable();
    }

    private void Register()
    {
        AffectDistance = affectDistance;
        LightingManager.Instance?.AddLight(this);
    }
}
