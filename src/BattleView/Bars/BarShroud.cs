namespace Gloamcraft.BattleView;

/// <summary>
/// Hides the health bars inside a burning area while its particle system is active, because they would not be assigned
/// clearly to their units.
/// </summary>
public sealed class BarShroud : Component
{
    private static readonly List<BarShroud> All = [];

    /// <summary>The radius of the area, measured along the ground.</summary>
    [Authored] private float reach = 2;

    private ParticleSystem? fire;

    public static bool Hides(Vector3 place)
    {
        foreach (var shroud in All)
        {
            if (shroud.fire is { ParticleCount: > 0 } && (place - shroud.Transform.Position).SetY(0).Length < shroud.reach)
                return true;
        }

        return false;
    }

    protected override void EngineAwake() => fire = GetComponent<ParticleSystem>();

    protected override void EngineEnable() => All.Add(this);

    protected override void EngineDisable() => All.Remove(this);
}
