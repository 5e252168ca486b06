/*
 * Creates and runs one push on one unit. The static methods check whether the unit can be pushed,
 * stun it if asked, and compute the intensity from the wanted distance. The controller then drives
 * OnAct, which moves the unit a little less each time and deactivates the push once a step is too
 * small.
 */
namespace Gloamcraft.Battle;

/// <summary>Pushes a unit along the x axis away from a point. The speed decreases with the cube of the distance.</summary>
public sealed partial class FanOut : BaseBattleObject
{
    /// <summary>The push ends when its speed falls to this value.</summary>
    public static readonly NFloat MinVelocity = 0.05f;

    private NFloat distanceFromCenter;
    private NFloat intensity;
    private NFloat direction;
    private Creep? creep;

    /// <summary>Returns null if the unit cannot be pushed.</summary>
    public static FanOut? FanOutCreep(
        Creep? creep, NVector2 fanOutOrigin, NFloat stunDuration, NFloat maxDistance, bool scaleIntensityWithDistance,
        Spell? parentSpell)
    {
        if (creep == null || creep.IsWizardly || creep.IsRooted)
            return null;
        if (parentSpell != null && creep.IsCrowdControlImmuneForSide(parentSpell.Owner))
            return null;
        // The stun comes before the distance check below, so a unit right at the origin can be
        // stunned although null is returned.
        if (stunDuration > NFloat.Zero)
            StunSpell.StunCreep(creep, stunDuration, parentSpell);
        var distance = creep.Position.x - fanOutOrigin.x;
        var push = new FanOut { creep = creep, distanceFromCenter = NFloat.One };
        if (scaleIntensityWithDistance)
        {
            var scaled = MathNFloat.Abs(distance);
            if (scaled <= NFloat.Epsilon)
                return null;
            // Distances up to 1 keep the starting value 1, because OnAct divides by the cube and a
            // tiny distance would give a huge first step.
            if (scaled > NFloat.One)
                push.distanceFromCenter = scaled;
        }
        push.direction = MathNFloat.Sign(distance);
        // Chosen so that a step of one tick shrinks to MinVelocity when distanceFromCenter equals
        // reach. With maxDistance 2, reach is 3 and the first step from distance 1 is 0.05 * 27 =
        // 1.35, the next 1.35 / 2.35³, about 0.10.
        var reach = maxDistance + NFloat.One;
        push.intensity = MinVelocity / Tick.TickDuration * (reach * reach * reach);
        push.Initialize(creep.Controller!);
        return push;
    }

    public static FanOut? FanOutCreep(Creep? creep, NVector2 fanOutOrigin, Spell spell, bool scaleIntensityWithDistance) =>
        FanOutCreep(
            creep, fanOutOrigin, spell.Settings!.FanOutStunDuration, spell.Settings.FanOutMaxDistance,
            scaleIntensityWithDistance, spell);

    public static FanOut? FanOutCreepHorizontal(
        Creep creep, NFloat fanOutOriginX, Spell spell, bool scaleIntensityWithDistance) =>
        FanOutCreep(creep, new NVector2(fanOutOriginX, creep.Position.Lane), spell, scaleIntensityWithDistance);

    /// <summary>Stuns the unit without moving it, because units can only be pushed along the x axis.</summary>
    public static FanOut? FanOutCreepVertical(Creep creep, NFloat fanOutOriginY, Spell spell, bool scaleIntensityWithDistance) =>
        FanOutCreep(creep, new NVector2(creep.Position.x, fanOutOriginY), spell, scaleIntensityWithDistance);

    protected override void OnAct(NFloat dT)
    {
        if (distanceFromCenter <= NFloat.Epsilon)
            Deactivate();
        var step = intensity * dT / (distanceFromCenter * distanceFromCenter * distanceFromCenter);
        if (step <= MinVelocity)
        {
            Deactivate();
            return;
        }
        // Grows by the full step even if the grid clamp below holds the unit at the border, so the
        // push still comes to an end there.
        distanceFromCenter += step;
        creep!.Position.x += step * direction;
        controller!.Grid.ClampPositionToGrid(ref creep.Position);
    }
}
