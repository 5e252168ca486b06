namespace Gloamcraft.Client;

/// <summary>Shows who presses whom: how far each side has come in each lane.</summary>
public sealed class LaneFronts : SceneBehaviourProxy
{
    private const int Lanes = 3;

    /// <summary>How far ahead of its foremost unit a side holds the lane when nobody stands against it.</summary>
    private const float Reach = 0.6f;

    private const float Speed = 3, FadePerSecond = 2;

    private static readonly int Fronts = ShaderProperty.Id("_Fronts");

    private readonly Vector4[] fronts = new Vector4[Lanes];

    [Authored(Required = true)] private Renderer lines;

    public static LaneFronts? Instance { get; private set; }

    /// <param name="lane">From the nearest one.</param>
    /// <param name="left">The foremost unit of the side on the left, if there is one.</param>
    public void Move(int lane, float z, float? left, float? right)
    {
        ref var front = ref fronts[lane];
        var goal = (left, right) switch
        {
            ({ } a, { } b) => (a + b) / 2,
            ({ } a, null) => a + Reach,
            (null, { } b) => b - Reach,
            _ => front.x,
        };
        var isHeld = left != null || right != null;
        // A front that was not there does not come from elsewhere.
        front.x = front.y <= 0 ? goal : front.x + Scalar.Clamp(goal - front.x, -Speed * Clock.FrameTime, Speed * Clock.FrameTime);
        front.y = Scalar.Clamp01(front.y + (isHeld ? 1 : -1) * FadePerSecond * Clock.FrameTime);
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
        for (var i = 0; i < Lanes && BattleMaster.Shown.BattleHasEnded; i++)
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
