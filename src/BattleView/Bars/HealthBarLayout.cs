namespace Gloamcraft.BattleView;

/// <summary>
/// The screen areas that health bars must not cover in this frame: all bodies, and the bars that already have a position.
/// </summary>
internal static class HealthBarLayout
{
    /// <summary>
    /// The dimensions of a head in world units: the distance of its centre below the top of the unit, and half its size.
    /// </summary>
    private const float Crown = 0.3f, HalfHead = 0.24f;

    private const float WizardHeight = 1.8f;

    private static readonly List<Box> Bodies = [], Bars = [];

    /// <summary>Called once per frame, before the bodies are registered.</summary>
    public static void Begin()
    {
        Bodies.Clear();
        Bars.Clear();
    }

    public static void Show(MinionView unit) => Show(unit.Transform.Position, unit.Height, unit.InstanceId);

    /// <summary>Registers a wizard, which no bar may cover.</summary>
    public static void Show(WizardView wizard) => Show(wizard.FigurePosition, WizardHeight, 0);

    /// <param name="owner">The id of the view that may be covered, or 0 for none.</param>
    /// <param name="distance">The size of the area that must contain no body, relative to the area of the bar.</param>
    /// <returns>True if the area was free. It is then reserved.</returns>
    public static bool Take(Vector2 middle, Vector2 half, long owner, float distance = 1)
    {
        var box = new Box(middle, half, owner);
        if ((box with { Half = half * distance }).HitsAny(Bodies) || box.HitsAny(Bars))
            return false;
        Bars.Add(box);
        return true;
    }

    private static void Show(Vector3 place, float height, long owner)
    {
        if (BattleCameraController.Camera3D is not { } camera)
            return;
        var feet = camera.WorldToNScreen(place);
        var middle = camera.WorldToNScreen(place + Vector3.Up * (height - Crown));
        var half = middle.y - camera.WorldToNScreen(place + Vector3.Up * (height - Crown + HalfHead)).y;
        Bodies.Add(
            new Box(new Vector2(feet.x, (feet.y + middle.y) / 2), new Vector2(half, (feet.y - middle.y) / 2 + half), owner));
    }

    /// <param name="Owner">
    /// The id of the view, or 0 for none. An id is used because the view may be destroyed before these lists are cleared.
    /// </param>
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
