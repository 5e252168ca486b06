namespace Gloamcraft.Framework;

/// <summary>A flame, a spell: light around a point.</summary>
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

    /// <summary>The place, and how fast the light fades from there.</summary>
    public Vector4 PositionParameter => new(Transform.Position.x, Transform.Position.y, Transform.Position.z, DistanceParameter);

    protected override void EngineEnable()
    {
        base.EngineEnable();
        Register();
    }

    /// <summary>Again, for the manager may have woken later.</summary>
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
