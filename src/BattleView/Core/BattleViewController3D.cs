using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Manages one view per object of the battle and updates all of them every frame. An exception in one view does not affect
/// the others.
/// </summary>
public sealed partial class BattleViewController3D
{
    private const float UnitShrinkSeconds = 0.4f;

    private readonly Dictionary<long, BattleObjectView> viewMap = [];

    /// <summary>Units come first, because spells and projectiles use their displayed positions.</summary>
    private readonly List<BattleObjectView> activeViews = [];

    /// <summary>The share of their normal size that all units have.</summary>
    private float unitSize = 1;

    public BattleViewInstantiationDelayer Delayer { get; } = new();

    internal MinionSpread Spread { get; } = new();

    /// <summary>True while the arrows of the tutorial are visible.</summary>
    public bool ShowArrows { get; set; }

    public void UpdateView(ViewScheduler scheduler)
    {
        ActivateNewBattleViews(scheduler);
        UpdateActiveViews();
        ReadViewEvents(scheduler);
        DeactivateNonActiveUnits(scheduler);
        VFXPool.Instance.UpdateTimedFetches(Clock.FrameTime);
    }

    /// <summary>Called before each tick. The frames that follow are interpolated between these values and the new ones.</summary>
    public void SaveInterpolatedValues()
    {
        foreach (var view in activeViews)
            view.Data?.SaveInterpolatedValues();
    }

    public void ActivateNewBattleViews(ViewScheduler scheduler)
    {
        Delayer.ReturnWhatIsReady(scheduler);
        while (scheduler.NewObjects is [var battleObject, ..])
        {
            scheduler.NewObjects.RemoveAt(0);
            try
            {
                if (GetView(battleObject) != null)
                    return;
                Activate(battleObject);
            }
            catch (Exception error)
            {
                EngineLog.Exception("No view could be made for " + battleObject, error);
            }
        }
    }

    public void AddToActiveViewList(BattleObjectView view)
    {
        if (activeViews.Contains(view))
            return;
        activeViews.Insert(view is CreepView ? 0 : activeViews.Count, view);
        if (ShownBattle.Current.Result is { } result)
            view.OnBattleEnded(result);
    }

    /// <summary>
    /// A preview can have the same id as a real object, so the entry is only removed if it belongs to this view.
    /// </summary>
    public void DisposeView(BattleObjectView view)
    {
        if (view.Data is { } data && viewMap.GetValueOrDefault(data.InstanceId) == view)
            viewMap.Remove(data.InstanceId);
    }

    /// <summary>Stops updating all views. They remain visible in their current state.</summary>
    public void Clear() => activeViews.Clear();

    public void OnBattleEnded(BattleEndArgs args)
    {
        foreach (var view in viewMap.Values.OrderBy(view => view is not SpellView).ToList())
        {
            try
            {
                if (view.Alive() && view.Data != null)
                    view.OnBattleEnded(args);
            }
            catch (Exception error)
            {
                NLog.FatalError($"Exception during OnBattleEnded with view: {view} ,", error);
            }
        }
    }

    /// <summary>Called in every frame after a battle. All units except the wizards shrink and then disappear.</summary>
    public void ShrinkUnits(float dT)
    {
        unitSize = MathF.Max(0, unitSize - dT / UnitShrinkSeconds);
        foreach (var view in activeViews)
        {
            if (view is not MinionView { IsDestroyed: false, Data: not null } minion)
                continue;
            minion.Size = unitSize;
            if (unitSize > 0)
                continue;
            minion.CancelDeathAnimation();
            Deactivate(minion);
        }
    }

    internal void ShakeGround(MinionView giant)
    {
        foreach (var view in activeViews)
        {
            if (view is MinionView { IsDestroyed: false, Data: not null } minion && minion != giant)
                minion.ReactToLanding(Vector3.Distance(minion.Transform.Position, giant.Transform.Position));
        }
    }

    private void Activate(ViewableBattleObject battleObject)
    {
        if (ViewPool.Fetch(battleObject, activate: true, isPreview: false) is not { } view)
            return;
        viewMap[battleObject.InstanceId] = view;
        AddToActiveViewList(view);
    }

    private void UpdateActiveViews()
    {
        var aimed = BattleCameraController.BattlefieldInput?.CurrentCastSpell;
        BattleCameraController.Instance.OrNull()?.UpdateCamera();
        for (var i = 0; i < activeViews.Count; i++)
        {
            if (activeViews[i] is { IsDestroyed: false, Data: not null } view)
                Update(view, Clock.FrameTime, aimed);
            else
                activeViews.RemoveAt(i--);
        }

        if (ShownBattle.Current is { HasEnded: false, Simulator: { } simulator })
            Spread.SpreadOutMinions(simulator.Controller.AllLanes, this);
    }

    private static void Update(BattleObjectView view, float dT, Spell? aimed)
    {
        try
        {
            // An object that ended before its first update never gets one, but its view must still be updated until it
            // disappears.
            if (!view.Data!.IsFirstActDone && !view.DeathAnimationStarted)
            {
                view.UpdateBeforeFirstAct(dT);
                return;
            }

            view.OnUpdateView(dT);
            if (view.Data != null)
                view.UpdateHighlight(aimed);
        }
        catch (Exception error)
        {
            NLog.FatalError("Exception during UpdateView for " + view, error);
        }
    }

    private void ReadViewEvents(ViewScheduler scheduler)
    {
        for (var i = 0; i < scheduler.ViewEvents.Count; i++)
        {
            var viewEvent = scheduler.ViewEvents[i];
            try
            {
                GetView(viewEvent.View)?.OnViewEvent(viewEvent);
            }
            catch (Exception error)
            {
                NLog.FatalError("Exception during OnViewEvent() for " + viewEvent.View, error);
            }
        }

        scheduler.ViewEvents.Clear();
    }

    private void DeactivateNonActiveUnits(ViewScheduler scheduler)
    {
        for (var i = 0; i < scheduler.DeactivatedObjects.Count; i++)
        {
            if (GetView(scheduler.DeactivatedObjects[i]) is not { DeathAnimationStarted: false } view)
                continue;
            Deactivate(view);
        }

        scheduler.DeactivatedObjects.Clear();
    }

    private static void Deactivate(BattleObjectView view)
    {
        try
        {
            view.Deactivate();
        }
        catch (Exception error)
        {
            EngineLog.Exception("Exception during Deactivate for " + view, error);
            view.Dispose();
        }
    }
}
