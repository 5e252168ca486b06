namespace Gloamcraft.BattleView;

/// <summary>
/// Animates the body of a unit that is hit: it pauses, is squashed and is pushed back. Lighter units are pushed further. Heavy
/// units also fall onto the field when they are summoned, which makes the units around them hop.
/// </summary>
internal sealed class HitReaction
{
    /// <summary>The body is pushed back within three frames and returns slowly. Both values are in seconds.</summary>
    private const float Out = 0.05f, Back = 0.34f;

    private const float Halt = 0.07f, Wobble = 0.45f;
    private const float LargestPush = 0.34f, Flattest = 0.26f, Widest = 0.16f, LiftPerForce = 0.3f;
    private const float FallHeight = 1.6f, FallSeconds = 0.2f, LandingForce = 1.3f;

    private float time = Wobble;
    private float force;
    private bool halts;
    private bool isFatal;
    private float push;
    private float hop;
    private float fallTime = FallSeconds;

    /// <summary>True during the short pause after a heavy hit.</summary>
    public bool IsHalted => halts && time < Halt;

    /// <summary>
    /// The distance by which the body is pushed back against its walking direction, in world units. A unit that dies does not
    /// return.
    /// </summary>
    public float Push
    {
        get
        {
            var back = isFatal ? 0 : Scalar.Clamp01((time - Out) / (Back - Out));
            return push * Scalar.Clamp01(time / Out) * (1 - back) * (1 - back);
        }
    }

    /// <summary>
    /// The height above the ground while the body falls, after a strong hit, or next to a heavy unit that has just landed.
    /// </summary>
    public float Lift
    {
        get
        {
            var fallen = fallTime / FallSeconds;
            if (fallen < 1)
                return FallHeight * (1 - fallen * fallen);
            return time < Back ? hop * MathF.Sin(MathF.PI * time / Back) : 0;
        }
    }

    public void Reset()
    {
        time = Wobble;
        force = 0;
        push = 0;
        hop = 0;
        halts = false;
        isFatal = false;
        fallTime = FallSeconds;
    }

    /// <summary>Starts the fall from above the unit's position.</summary>
    public void Fall() => fallTime = 0;

    /// <param name="strength">From 0 to 1. A weaker hit has no effect directly after a stronger one.</param>
    public void Take(float strength, bool halt, bool fatal)
    {
        if (!fatal && time < Out * 2 && force > strength)
            return;
        time = 0;
        force = strength;
        halts = halt;
        isFatal = fatal;
        push = LargestPush * strength;
        hop = LiftPerForce * MathF.Max(0, strength - 0.6f);
    }

    /// <summary>Lifts the body when the ground shakes. Ignored while the body still reacts to a hit.</summary>
    public void Hop(float height)
    {
        if (time >= Wobble)
        {
            time = 0;
            force = 0;
            push = 0;
            hop = height;
            halts = false;
        }
    }

    /// <summary>Makes the attacker pause too when its hit lands.</summary>
    public void PauseAfterOwnHit()
    {
        if (time >= Wobble)
        {
            time = 0;
            force = 0;
            push = 0;
            hop = 0;
            halts = true;
        }
    }

    /// <returns>True if the body has just reached the ground.</returns>
    public bool Update(float dT)
    {
        time += dT;
        if (fallTime >= FallSeconds || (fallTime += dT) < FallSeconds)
            return false;
        time = 0;
        force = LandingForce;
        push = 0;
        hop = 0;
        return true;
    }

    /// <summary>The body is first flat and wide, then slightly too tall, and then returns to its normal shape.</summary>
    public Vector3 Squash(Vector3 scale)
    {
        if (time >= Wobble || force <= 0)
            return scale;
        var wave = force * MathF.Cos(time * 16) * (1 - time / Wobble);
        return new Vector3(scale.x * (1 + Widest * wave), scale.y * (1 - Flattest * wave), scale.z * (1 + Widest * wave));
    }
}
