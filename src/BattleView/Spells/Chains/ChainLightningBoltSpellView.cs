using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// One lightning bolt between two moving objects. The bolt itself spans the whole distance at once, while its glow and sparks
/// move along it.
/// </summary>
public sealed class ChainLightningBoltSpellView : Component
{
    private const float SlopeWindow = 0.0002f;

    /// <summary>Its bones are the joints of the bolt from start to end.</summary>
    [Authored(Required = true)] private SkinnedRenderer lightningSkin = null!;

    /// <summary>Has two bones: the start and the tip.</summary>
    [Authored(Required = true)] private SkinnedRenderer glowSkin = null!;

    /// <summary>The height along a bolt that has the length of its template.</summary>
    [Authored] private AnimationCurve lightningBonesCurve = new();
    [Authored(Required = true)] private ParticleSystem trailingParticles = null!;

    private StateMachine? animator;
    private Transform? startTarget, endTarget;
    private float initialBonesDistance, animationDuration, animationTimer;
    private bool isPlaying;

    private VfxPoolingData PoolingData => SceneObject.AddComponentIfDoesntExist<VfxPoolingData>();

    /// <summary>Returns the slope of a curve at a given time, multiplied by a scale.</summary>
    public static float EvaluateScaledAnimationCurveTangent(AnimationCurve curve, float time, float scale)
    {
        var from = MathF.Min(MathF.Max(time - SlopeWindow / 2, curve.StartTime()), curve.EndTime() - SlopeWindow);
        return (curve.Evaluate(from + SlopeWindow) - curve.Evaluate(from)) * scale / SlopeWindow;
    }

    public void Play(Transform start, Transform end, float duration)
    {
        PoolingData.OnFetch();
        startTarget = start;
        endTarget = end;
        animationTimer = 0;
        animationDuration = duration;
        animator?.SetTrigger(ViewEventType.Start.ToHashLookup());
        isPlaying = true;
        // The bolt may start after this frame's update, so it is positioned here. Otherwise it would be visible at its last
        // position.
        LayOut(start.Position, end.Position, 0);
    }

    public void Stop()
    {
        isPlaying = false;
        PoolingData.OnRelease();
    }

    public void Release(ChainLightningBoltSpellView template)
    {
        isPlaying = false;
        // The pool accepts only objects that are in use, and a bolt that never played is not.
        PoolingData.OnFetch();
        VFXPool.Instance.Release(template.SceneObject, SceneObject);
    }

    public void UpdateView(float dT)
    {
        if (!isPlaying || !startTarget.Alive() || !endTarget.Alive())
            return;
        LayOut(startTarget.Position, endTarget.Position, animationDuration > 0 ? animationTimer / animationDuration : 1);
        animationTimer += dT;
        isPlaying = animationTimer < animationDuration;
    }

    protected override void EngineAwake()
    {
        initialBonesDistance = Vector3.Distance(lightningSkin.Bones[0].Position, lightningSkin.Bones[^1].Position);
        animator = SceneObject.GetComponentInChildren<StateMachine>(includeInactive: true);
    }

    private void LayOut(Vector3 start, Vector3 end, float progress)
    {
        var way = end - start;
        UpdateLightning(start, way);
        trailingParticles.Transform.Position = start + way * progress + Lift(way, progress);
        var root = glowSkin.Bones[0];
        var tip = glowSkin.Bones[1];
        root.Position = start;
        tip.Position = start + way * progress;
        root.Rotation = tip.Rotation = Quaternion.Look(Vector3.Up, Vector3.Cross(way, Vector3.Up));
    }

    private void UpdateLightning(Vector3 start, Vector3 way)
    {
        var bones = lightningSkin.Bones;
        var side = Vector3.Cross(way, Vector3.Up);
        for (var i = 0; i < bones.Count; i++)
        {
            var part = (float)i / (bones.Count - 1);
            var time = part * lightningBonesCurve.Duration();
            var slope = EvaluateScaledAnimationCurveTangent(lightningBonesCurve, time, way.Length / initialBonesDistance);
            bones[i].Position = start + way * part + Lift(way, time);
            bones[i].Rotation = Quaternion.Look(Vector3.Cross(side, way + new Vector3(0, slope)), side);
        }
    }

    private Vector3 Lift(Vector3 way, float time) =>
        new(0, way.Length * lightningBonesCurve.Evaluate(time) / initialBonesDistance);
}
