namespace Gloamcraft.BattleView;

/// <summary>Shows who presses whom: how much of each lane each side holds.</summary>
public sealed class LaneFronts : SceneBehaviourProxy
{
    private const int Lanes = 3;

    /// <summary>From the middle to beyond a lane's end.</summary>
    private const float End = 7;

    private const float Speed = 6, FadePerSecond = 2;

    private static readonly int Fronts = ShaderProperty.Id("_Fronts");

    private readonly Vector4[] fronts = new Vector4[Lanes];

    [Authored(Required = true)] private Renderer lines;

    public static LaneFronts? Instance { get; private set; }

    /// <summary>
    /// As many units stand on the left of the front as the left side has, so one who has slipped past the enemy makes up for one
    /// enemy who has done so, and no more. Whom nobody opposes holds the whole lane.
    /// </summary>
    /// <param name="places">Of all units in the lane, in order.</param>
    /// <param name="ofTheLeft">How many of them belong to the side on the left.</param>
    public static float? Find(List<float> places, int ofTheLeft)
    {
        if (places.Count == 0)
            return null;
        if (ofTheLeft == 0 || ofTheLeft == places.Count)
            return ofTheLeft == 0 ? -End : End;
        return (places[ofTheLeft - 1] + places[ofTheLeft]) / 2;
    }

    /// <param name="lane">From the nearest one.</param>
    /// <param name="place">Null while the lane is empty.</param>
    public void Move(int lane, float z, float? place)
    {
        ref var front = ref fronts[lane];
        var goal = place ?? front.x;
        // A front that was not there does not come from elsewhere.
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
        // Nobody presses anybody any more.
        for (var i = 0; i < Lanes && ShownBattle.Current.HasEnded; i++)
            fronts[i].y = MathF.Max(0, fronts[i].y - FadePerSecond * Clock.FrameTime);
        lines.SharedMaterial?.SetVectors(Fronts, fronts);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (Instance == this)
            Instance = null;
    }
}
