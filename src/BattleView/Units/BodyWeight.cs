namespace Gloamcraft.BattleView;

/// <summary>
/// How a body answers to a blow: it halts for a moment, is squashed and pushed back. The lighter, the farther. A giant also
/// falls onto the field when it is summoned, and makes its neighbours hop.
/// </summary>
internal sealed class BodyWeight
{
    /// <summary>Pushed out within three frames, and slowly back.</summary>
    private const float Out = 0.05f, Back = 0.34f;

    private const float Halt = 0.07f, Wobble = 0.45f;
    private const float Farthest = 0.34f, Flattest = 0.26f, Widest = 0.16f, LiftPerForce = 0.3f;
    private const float FallHeight = 1.6f, FallSeconds = 0.2f, LandingForce = 1.3f;

    private float time = Wobble;
    private float force;
    private bool halts;
    private bool isFatal;
    private float push;
    private float hop;
    private float fallTime = FallSeconds;

    /// <summary>The short halt in which a heavy blow is felt.</summary>
    public bool IsHalted => halts && time < Halt;

    /// <summary>Against its march, in the world. Whoever falls stays where he was thrown.</summary>
    public float Push
    {
        get
        {
            var back = isFatal ? 0 : Scalar.Clamp01((time - Out) / (Back - Out));
            return push * Scalar.Clamp01(time / Out) * (1 - back) * (1 - back);
        }
    }

    /// <summary>Above the ground: in a fall, after a hard blow, or beside a giant that has just landed.</summary>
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

    public void Reset() => (time, force, push, hop, halts, isFatal, fallTime) = (Wobble, 0, 0, 0, false, false, FallSeconds);

    /// <summary>The body is above its place, and comes down from there.</summary>
    public void Fall() => fallTime = 0;

    /// <param name="strength">From 0 to 1. A weaker blow adds nothing to one that has just fallen.</param>
    public void Take(float strength, bool halt, bool fatal)
    {
        if (!fatal && time < Out * 2 && force > strength)
            return;
        (time, force, halts, isFatal) = (0, strength, halt, fatal);
        (push, hop) = (Farthest * strength, LiftPerForce * MathF.Max(0, strength - 0.6f));
    }

    /// <summary>The ground shakes. Whoever has just been hit has other worries.</summary>
    public void Hop(float height)
    {
        if (time >= Wobble)
            (time, force, push, hop, halts) = (0, 0, 0, height, false);
    }

    /// <summary>Whoever strikes feels it, too.</summary>
    public void FeelOwnBlow()
    {
        if (time >= Wobble)
            (time, force, push, hop, halts) = (0, 0, 0, 0, true);
    }

    /// <returns>Whether the body has just touched the ground.</returns>
    public bool Update(float dT)
    {
        time += dT;
        if (fallTime >= FallSeconds || (fallTime += dT) < FallSeconds)
            return false;
        (time, force, push, hop) = (0, LandingForce, 0, 0);
        return true;
    }

    /// <summary>Flat and wide at the blow, then a little too tall, then itself.</summary>
    public Vector3 Squash(Vector3 scale)
    {
        if (time >= Wobble || force <= 0)
            return scale;
        var wave = force * MathF.Cos(time * 16) * (1 - time / Wobble);
        return new Vector3(scale.x * (1 + Widest * wave), scale.y * (1 - Flattest * wave), scale.z * (1 + Widest * wave));
    }
}
