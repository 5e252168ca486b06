namespace Gloamcraft.BattleView;

/// <summary>How a body answers to a blow: it halts for a moment, is squashed and pushed back. The lighter, the farther.</summary>
internal sealed class BodyWeight
{
    /// <summary>Pushed out within three frames, and slowly back.</summary>
    private const float Out = 0.05f, Back = 0.34f;

    private const float Halt = 0.07f, Wobble = 0.45f;
    private const float Farthest = 0.34f, Flattest = 0.26f, Widest = 0.16f, Hop = 0.3f;

    private float time = Wobble;
    private float force;
    private bool halts;
    private bool isFatal;

    /// <summary>The short halt in which a heavy blow is felt.</summary>
    public bool IsHalted => halts && time < Halt;

    /// <summary>Against its march, in the world. Whoever falls stays where he was thrown.</summary>
    public float Push
    {
        get
        {
            var back = isFatal ? 0 : Scalar.Clamp01((time - Out) / (Back - Out));
            return Farthest * force * Scalar.Clamp01(time / Out) * (1 - back) * (1 - back);
        }
    }

    /// <summary>The light are lifted off their feet.</summary>
    public float Lift => time < Back && force > 0.6f ? Hop * (force - 0.6f) * MathF.Sin(MathF.PI * time / Back) : 0;

    public void Reset() => (time, force, halts, isFatal) = (Wobble, 0, false, false);

    /// <param name="strength">From 0 to 1. A weaker blow adds nothing to one that has just fallen.</param>
    public void Take(float strength, bool halt, bool fatal)
    {
        if (!fatal && time < Out * 2 && force > strength)
            return;
        (time, force, halts, isFatal) = (0, strength, halt, fatal);
    }

    /// <summary>Whoever strikes feels it, too.</summary>
    public void FeelOwnBlow()
    {
        if (time >= Wobble)
            (time, force, halts) = (0, 0, true);
    }

    public void Update(float dT) => time += dT;

    /// <summary>Flat and wide at the blow, then a little too tall, then itself.</summary>
    public Vector3 Squash(Vector3 scale)
    {
        if (time >= Wobble || force <= 0)
            return scale;
        var wave = force * MathF.Cos(time * 16) * (1 - time / Wobble);
        return new Vector3(scale.x * (1 + Widest * wave), scale.y * (1 - Flattest * wave), scale.z * (1 + Widest * wave));
    }
}
