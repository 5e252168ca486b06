namespace Gloamcraft.BattleView;

/// <summary>
/// What the bars over units must leave free, in this frame: all bodies, and the bars that have their place already.
/// </summary>
internal static class HealthBarLayout
{
    /// <summary>Of a head, in the world: how far its middle lies under the unit's height, and half its size.</summary>
    private const float Crown = 0.3f, HalfHead = 0.24f;

    private const float WizardHeight = 1.8f;

    private static readonly List<Box> Bodies = [], Bars = [];

    /// <summary>Before all bodies are shown.</summary>
    public static void Begin()
    {
        Bodies.Clear();
        Bars.Clear();
    }

    public static void Show(MinionView unit) => Show(unit.Transform.Position, unit.Height, unit.InstanceId);

    /// <summary>No plate stands before a wizard.</summary>
    public static void Show(WizardView wizard) => Show(wizard.FigurePosition, WizardHeight, 0);

    /// <param name="owner">The view that may be covered; 0 for none.</param>
    /// <returns>Whether it is free.</returns>
    public static bool Take(Vector2 middle, Vector2 half, long owner)
    {
        var box = new Box(middle, half, owner);
        if (box.HitsAny(Bodies) || box.HitsAny(Bars))
            return false;
        Bars.Add(box);
        return true;
    }

    private static void Show(Vector3 place, float height, long owner)
    {
        if (BattleCameraController.Camera3D is not { } camera)
            return;
        var (feet, middle) = (camera.WorldToNScreen(place), camera.WorldToNScreen(place + Vector3.Up * (height - Crown)));
        var half = middle.y - camera.WorldToNScreen(place + Vector3.Up * (height - Crown + HalfHead)).y;
        Bodies.Add(
            new Box(new Vector2(feet.x, (feet.y + middle.y) / 2), new Vector2(half, (feet.y - middle.y) / 2 + half), owner));
    }

    /// <param name="Owner">The number of its view, which may be gone long before these lists are used again; 0 for none.</param>
    private readonly record struct Box(Vector2 Middle, Vector2 Half, long Owner)
    {
        public bool HitsAny(List<Box> others)
        {
            foreach (var other in others)
            {
                if ((other.Owner != Owner || Owner == 0) && MathF.Abs(Middle.x - other.Middle.x) < Half.x + other.Half.x
                    && MathF.Abs(Middle.y - other.Middle.y) < Half.y + other.Half.y)
                {
                    return true;
                }
            }

            return false;
        }
    }
}
