using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows a unit that a card would summon. It uses a real unit view from the pool.</summary>
public sealed class UnitPreview
{
    private const int InFrontOfEverything = 30000;

    private readonly Creep unit;
    private readonly CreepView view;

    private UnitPreview(Creep unit, CreepView view)
    {
        this.unit = unit;
        this.view = view;
    }

    public CreepAnimationAddon? Animation => view.GetComponent<CreepAnimationAddon>();

    /// <summary>Returns null if the unit has no view.</summary>
    public static UnitPreview? Create(UnitType type, LevelInfo level, CreepOwner owner, NVector2 position)
    {
        // This needs its own unit. The shared ones from the factory are used by running battles and must not be moved.
        if (UnitsFactory.Instance.CreateUnit(type, level) is not { } unit)
            return null;
        unit.Owner = owner;
        unit.Position = position;
        var fetched = ViewPool.Fetch(unit, activate: true, isPreview: true);
        if (fetched is CreepView view)
            return new UnitPreview(unit, view);
        fetched?.Dispose();
        return null;
    }

    public void Place(NVector2 position, Vector3 forward, Vector3 offset = default)
    {
        unit.Position = position;
        view.Transform.Forward = forward;
        view.Transform.Position = position.ToWorldPosition(0) + offset + forward * (float)unit.Settings!.ViewOffsetX;
        (view as MinionView)?.ResetScale();
    }

    /// <summary>
    /// Adds the colour to the unit's own colours. Its alpha defines the opacity of the unit. Particle effects are hidden.
    /// </summary>
    public void Tint(Color tint)
    {
        foreach (var renderer in view.PoolingData.Renderers)
        {
            if (renderer is EffectRenderer)
                renderer.EngineEnabled = false;
            else
                Paint(renderer, tint, InFrontOfEverything);
        }
    }

    /// <summary>Resets the view and returns it to the pool.</summary>
    public void Dispose()
    {
        if (!view.Alive())
            return;
        try
        {
            view.Dispose();
            foreach (var renderer in view.PoolingData.Renderers)
            {
                if (renderer.Alive() && renderer is not EffectRenderer)
                    Paint(renderer, null, 0);
            }
        }
        catch (Exception error)
        {
            NLog.FatalError(error);
        }
    }

    private static void Paint(Renderer renderer, Color? tint, int sortingOrder)
    {
        renderer.SortingOrder = sortingOrder;
        if (tint is not { } color)
        {
            renderer.Properties = null;
            return;
        }

        renderer.Overrides().SetColor(ShaderParams.AdditiveColor, color);
        renderer.Overrides().SetFloat(ShaderParams.Alpha, color.a);
    }
}
