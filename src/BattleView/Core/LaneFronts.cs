namespace Gloamcraft.BattleView;

/// <summary>
/// Draws a strip along each lane. The front line on it marks how much of the lane each side controls, and the strip is wider
/// where a side has stronger units.
/// </summary>
public sealed class LaneFronts : SceneBehaviourProxy
{
    private const int Lanes = 3;

    /// <summary>The distance from the centre of the field to a point just beyond the end of a lane.</summary>
    private const float End = 7;

    private const float Speed = 6, FadePerSecond = 2;

    /// <summary>
    /// Half the width of a strip without units, the width added per wizard's worth of health, and the largest half width.
    /// </summary>
    private const float Narrowest = 0.1f, WidthPerStrength = 0.7f, Widest = 0.42f;

    private const float WideningPerSecond = 0.4f;

    private static readonly int Fronts = ShaderProperty.Id("_Fronts"), Widths = ShaderProperty.Id("_Widths");

    private readonly Vector4[] fronts = new Vector4[Lanes];

    /// <summary>Half the width of each lane's strip, on the left and on the right of the front.</summary>
    private readonly Vector4[] widths = new Vector4[Lanes];

    [Authored(Required = true)] private Renderer lines;

    public static LaneFronts? Instance { get; private set; }

    /// <summary>
    /// The number of units to the left of the front equals the number of units of the left side. A unit that has passed the enemy
    /// therefore moves the front by one unit only. If only one side has units, it holds the whole lane.
    /// </summary>
    /// <param name="places">The sorted positions of all units in the lane.</param>
    /// <param name="ofTheLeft">The number of units that belong to the left side.</param>
    public static float? Find(List<float> places, int ofTheLeft)
    {
        if (places.Count == 0)
            return null;
        if (ofTheLeft == 0 || ofTheLeft == places.Count)
            return ofTheLeft == 0 ? -End : End;
        return (places[ofTheLeft - 1] + places[ofTheLeft]) / 2;
    }

    /// <param name="lane">The index of the lane, starting with the one nearest to the camera.</param>
    /// <param name="place">Null while the lane is empty.</param>
    /// <param name="left">The total health of the left side's units in the lane, as a fraction of a wizard's health.</param>
    /// <param name="right">The same for the right side.</param>
    public void Move(int lane, float z, float? place, float left, float right)
    {
        if (place != null)
            Widen(ref widths[lane], WidthOf(left), WidthOf(right), isNew: fronts[lane].y <= 0);
        ref var front = ref fronts[lane];
        var goal = place ?? front.x;
        // A front line that was hidden appears at its new position without moving there.
        front.x = front.y <= 0 ? goal : front.x + Scalar.Clamp(goal - front.x, -Speed * Clock.FrameTime, Speed * Clock.FrameTime);
        front.y = Scalar.Clamp01(front.y + (place != null ? 1 : -1) * FadePerSecond * Clock.FrameTime);
        front.z = z;
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        Instance = this;
        Markers.NeverCull(lines);
    }

    protected override void EngineLateUpdate()
    {
        // After the battle the front lines fade out.
        for (var i = 0; i < Lanes && ShownBattle.Current.HasEnded; i++)
            fronts[i].y = MathF.Max(0, fronts[i].y - FadePerSecond * Clock.FrameTime);
        lines.SharedMaterial?.SetVectors(Fronts, fronts);
        lines.SharedMaterial?.SetVectors(Widths, widths);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (Instance == this)
            Instance = null;
    }

    private static float WidthOf(float strength) => MathF.Min(Narrowest + WidthPerStrength * strength, Widest);

    private static void Widen(ref Vector4 width, float left, float right, bool isNew)
    {
        var step = isNew ? Widest : WideningPerSecond * Clock.FrameTime;
        width.x += Scalar.Clamp(left - width.x, -step, step);
        width.y += Scalar.Clamp(right - width.y, -step, step);
    }
}
