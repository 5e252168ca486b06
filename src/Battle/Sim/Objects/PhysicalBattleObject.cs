namespace Gloamcraft.Battle;

/// <summary>
/// A battle object with a body. It has a size, a scale that moves gradually to its target value, and collision tests.
/// </summary>
public partial class PhysicalBattleObject : ViewableBattleObject
{
    public enum CollisionMode
    {
        Default = 0,
        Transparent = 1,
        Static = 2,
        TempStatic = 3,
    }

    [Streamed] public NFloat Mass;
    [Streamed] protected internal NFloat collisionRadius;

    /// <summary>The radius of the body at scale 1.</summary>
    [Streamed] public NFloat Size;

    [Streamed] protected NVector2 totalPushout;
    [Streamed] protected internal CollisionMode collisionMode;
    [Streamed] protected Stat targetScale = new(NFloat.One);
    private NFloat beginScale = NFloat.One;
    private NFloat currentScale = NFloat.One;
    private NFloat lastTargetScale = NFloat.One;
    private NFloat timeSinceScalingStart;

    /// <summary>Uses the target scale immediately, while <see cref="CurrentScale"/> changes gradually.</summary>
    public NFloat PhysicalSize => Size * targetScale.Value;

    public NFloat TargetScale
    {
        get => targetScale.Value;
        set => targetScale.BaseValue = value;
    }

    public NFloat CurrentScale => currentScale;

    public void ModifyTargetScale(StatModifier modifier) => targetScale.ApplyModifier(modifier);

    public void SetPosition(NVector2 position)
    {
        controller?.Grid.ClampPositionToGrid(ref position);
        Position = position;
    }

    public virtual NVector2 GetPushDirection(NVector2 position) => position - Position;

    public virtual bool IsCollidingCircle(NVector2 center, NFloat radius)
    {
        var reach = radius + PhysicalSize;
        return NVector2.SqrDistance(Position, center) < reach * reach;
    }

    public virtual bool CanCollideWith(PhysicalBattleObject other) => other.collisionMode != CollisionMode.Transparent;

    /// <summary>Called for every creep in each tick, before the active spells apply their modifiers again.</summary>
    public virtual void ResetModifiers() => targetScale.ResetModifier();

    public virtual void OnCollidedWithObstacle(PhysicalBattleObject obstacle)
    {
    }

    public virtual void RecalculateMass() => collisionRadius = Size * CurrentScale;

    protected override void OnAct(NFloat dT)
    {
        base.OnAct(dT);
        var target = targetScale.Value;
        if (currentScale == target)
            return;
        if (lastTargetScale != target)
        {
            beginScale = currentScale;
            timeSinceScalingStart = NFloat.Zero;
            lastTargetScale = target;
        }
        timeSinceScalingStart += dT;
        var progress = MathNFloat.Min(timeSinceScalingStart, NFloat.One);
        currentScale = beginScale + (target - beginScale) * EasingFunctionsNFloat.EaseOutQuadratic(progress);
    }
}

/// <summary>Marks an object that units collide with.</summary>
public interface IObstacle;
