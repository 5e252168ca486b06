using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Attaches an effect to every unit that the spell affects, for as long as it is affected.</summary>
public sealed class FluffOnTargets : SubSpellViewBase, IViewEventListener
{
    [Authored(Required = true)] private SceneObject FluffTemplate = null!;

    /// <summary>The time in seconds that an effect gets to end.</summary>
    [Authored] private float FluffDeactivationDelay;
    [Authored] private bool UpdateAfterDeath = true;
    [Authored] private bool AddToTargets = true;
    [Authored] private bool AddToAffected = true;
    [Authored] private Bone attachToBone = Bone.Head;
    [Authored] private bool applyToRootIfNotFound = true;
    [Authored] private bool applyPosition = true;
    [Authored] private bool applyRotation = true;

    private readonly Dictionary<Creep, Fluff> fluffMap = [];

    /// <summary>Includes the effects that are ending.</summary>
    private readonly List<Fluff> allTheFluff = [];

    private CreepOwnersMask mask;

    public void Preload(BattleResourcesLoader loader) => loader.LoadVfx(FluffTemplate);

    public void OnFetch()
    {
        mask = CreepOwnersMask.Empty;
        if (ParentView?.Data is not Spell spell)
            return;
        if (AddToTargets)
            mask |= spell.TargetMask;
        if (AddToAffected)
            mask |= spell.AffectedMask;
    }

    public void OnRelease()
    {
        foreach (var fluff in fluffMap.Values)
            Remove(fluff);
        fluffMap.Clear();
        allTheFluff.Clear();
    }

    public void OnViewEvent(ViewEvent viewEvent)
    {
        if (viewEvent.Data is not Creep unit || !mask.IsSet(unit))
            return;
        if (viewEvent.Type == ViewEventType.TargedAdded && !fluffMap.ContainsKey(unit))
            Add(unit);
        else if (viewEvent.Type is ViewEventType.UnitDied or ViewEventType.TargetExit && fluffMap.Remove(unit, out var fluff))
            Remove(fluff);
    }

    public override void OnUpdateView(float dT)
    {
        if (ParentView?.Data is not { } shown || !(UpdateAfterDeath || shown.IsActive))
            return;
        allTheFluff.RemoveAll(static fluff => !fluff.Alive());
        foreach (var fluff in allTheFluff)
        {
            if (fluff.UpdateEnabled)
                Guard(fluff, dT, static (fluff, dT) => fluff.OnUpdateView(dT));
        }
    }

    /// <summary>If one effect throws an exception, it is logged and the others continue.</summary>
    private static void Guard<T>(Fluff fluff, T argument, Action<Fluff, T> step)
    {
        try
        {
            step(fluff, argument);
        }
        catch (Exception error)
        {
            NLog.FatalError(error, fluff);
        }
    }

    private void Add(Creep unit)
    {
        var instance = VFXPool.Instance.Fetch(FluffTemplate);
        var fluff = instance.AddComponentIfDoesntExist<Fluff>();
        fluff.ParentView = ParentView;
        fluff.attachToBone = attachToBone;
        fluff.applyToRootIfNotFound = applyToRootIfNotFound;
        fluff.applyPosition = applyPosition;
        fluff.applyRotation = applyRotation;
        Guard(fluff, BattleObjectView.ViewController?.GetCreepView(unit), static (fluff, view) => fluff.Activate(view));
        allTheFluff.Add(fluff);
        fluffMap[unit] = fluff;
    }

    private void Remove(Fluff fluff)
    {
        if (!fluff.Alive())
            return;
        Guard(fluff, 0, static (fluff, _) => fluff.Deactivate());
        if (FluffDeactivationDelay <= 0)
        {
            Release(fluff);
            return;
        }

        fluff.SceneObject.GetComponent<VfxPoolingData>()?.SetTrigger(VfxPoolingData.EndId);
        InvokeAfterSeconds(FluffDeactivationDelay, () => Release(fluff));
    }

    private void Release(Fluff fluff)
    {
        allTheFluff.Remove(fluff);
        if (fluff.Alive())
            VFXPool.Instance.Release(FluffTemplate, fluff.SceneObject);
    }
}
