namespace Gloamcraft.BattleView;

/// <summary>As long as the fire on its object burns, no bar of a unit hovers in it: nobody could see whose it is.</summary>
public sealed class BarShroud : Component
{
    private static readonly List<BarShroud> All = [];

    /// <summary>Along the ground.</summary>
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
