using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// The ghost of a possession. It rises from a body, follows the arc of the spell's projectile and dives into the target.
/// </summary>
public sealed class PossessionSpiritView : SceneBehaviourProxy
{
    private const float FlightHeight = 0.75f;
    private const float SlopeStep = 0.05f;
    private const int BodyShape = 1, ClothShape = 0;

    [Authored(Required = true)] private ParticleSystem smoke = null!;

    /// <summary>The movement while the ghost rises: forwards, upwards, and its size.</summary>
    [Authored] private AnimationCurve positionX = new(), positionY = new(), scale = new();

    /// <summary>These curves cover the progress of the projectile.</summary>
    [Authored] private AnimationCurve heightCurve = new(), glowAlpha = new(), bodyAlpha = new();

    /// <summary>Blends from rising to flying, over the age of the projectile.</summary>
    [Authored] private AnimationCurve blend = new();
    [Authored] private float initialAnimationDuration = 0.667f;
    [Authored] private float smokeFadeOutTime = 0.6f;
    [Authored(Required = true)] private SkinnedRenderer blendShapeBody = null!, blendShapeCloth = null!;
    [Authored(Required = true)] private Renderer blendShapeGlow = null!;

    /// <summary>The maximum decrease of the blend shapes per second.</summary>
    [Authored] private float blendShapeInertia;

    private (Vector3 Position, Quaternion Rotation, Vector3 Scale) initial;
    private Vector3 lastTargetPosition, velocity;
    private float animationTime, lastBlendTarget;
    private bool visible;

    public PossessionSpell? Spell { get; set; }

    public bool Visible
    {
        get => visible;
        set
        {
            if (value == visible)
                return;
            visible = value;
            if (visible)
            {
                Reset();
                smoke.SceneObject.Active = true;
            }
            else
            {
                InvokeAfterSeconds(smokeFadeOutTime, () => smoke.SceneObject.Active = visible);
            }

            ShowParts(visible);
        }
    }

    internal void ShowParts(bool shown) =>
        blendShapeBody.EngineEnabled = blendShapeCloth.EngineEnabled = blendShapeGlow.EngineEnabled = smoke.Emission = shown;

    protected override void EngineAwake()
    {
        base.EngineAwake();
        initial = (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale);
    }

    /// <summary>This runs late, because the view that carries the ghost must have moved first.</summary>
    protected override void EngineLateUpdate()
    {
        if (Spell?.Projectile is not { } ghost)
            return;
        var progress = ghost.InterpolatedProgress();
        Fly(Spell, ghost, progress);
        // The ghost spreads more the flatter its flight is.
        var steepness = MathF.Abs(heightCurve.Evaluate(progress) - heightCurve.Evaluate(progress - SlopeStep)) / SlopeStep;
        var wanted = animationTime < 1 ? 0 : Scalar.Clamp01(1 - steepness);
        SetShapes(MathF.Max(wanted, lastBlendTarget - blendShapeInertia * Clock.FrameTime));
        SetAlphas(glowAlpha.Evaluate(progress), bodyAlpha.Evaluate(progress));
        animationTime = MathF.Min(1, animationTime + Clock.FrameTime / initialAnimationDuration);
    }

    private void Fly(PossessionSpell spell, Projectile ghost, float progress)
    {
        var rise = new Vector3(0, positionY.Evaluate(animationTime), positionX.Evaluate(animationTime));
        var risen = spell.InterpolatedPosition() + Quaternion.FromTo(Vector3.Forward, velocity) * rise;
        var flying =
            ghost.InterpolatedPosition() with { y = heightCurve.Evaluate(progress) * (float)spell.peakHeight + FlightHeight };
        var weight = blend.Evaluate(ghost.InterpolatedTimeSinceInitialization());
        if (weight > 0.01f && (flying - lastTargetPosition).SquaredLength > 0.00001f)
            velocity = flying - lastTargetPosition;
        lastTargetPosition = flying;
        Transform.LocalScale = Vector3.One * scale.Evaluate(animationTime);
        Transform.Position = Vector3.Lerp(risen, flying, weight);
        Transform.LocalRotation = Quaternion.Look(velocity);
    }

    private void Reset()
    {
        animationTime = 0;
        if (Spell is { Projectile: { TargetCreep: { } victim } ghost, SingleTarget: { } body })
        {
            lastTargetPosition = ghost.InterpolatedPosition();
            // The direction is almost vertical, with a slight lean towards the target.
            velocity = (victim.InterpolatedPosition() - body.InterpolatedPosition() + Vector3.Up * 100).Normalized;
        }

        (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale) = initial;
        SetShapes(0);
        SetAlphas(glow: 0, body: 1);
    }

    private void SetShapes(float weight)
    {
        lastBlendTarget = weight;
        blendShapeBody.SetShape(BodyShape, weight * 100);
        blendShapeCloth.SetShape(ClothShape, weight * 100);
    }

    private void SetAlphas(float glow, float body)
    {
        blendShapeGlow.SetAlpha(glow);
        blendShapeCloth.SetAlpha(body);
        blendShapeBody.SetAlpha(body);
    }
}
