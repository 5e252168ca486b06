using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>When the unit appears, a soul flies to it from every unit of its side.</summary>
public sealed class MagicMinionView : MinionView
{
    private const float ArrivalDuration = 1;

    [Authored(Required = true)] private SceneObject projectileTemplate;
    [Authored(Required = true)] private SceneObject projectileHitTemplate;
    [Authored] private SceneObject? viewPositionObject;

    private readonly List<(SceneObject Effect, Vector3 Start)> souls = [];

    /// <summary>The progress of the flight, which takes one second. Null when nothing is flying.</summary>
    private float? progress;

    public Vector3 ViewPosition => (viewPositionObject ?? SceneObject).Transform.Position;

    public override Vector3 RootPosition => ViewPosition;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type == ViewEventType.CollectSouls)
            CollectSouls();
    }

    public override void Deactivate()
    {
        StopSouls();
        base.Deactivate();
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(projectileTemplate);
        loader.LoadVfx(projectileHitTemplate);
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        if (progress is not { } flown)
            return;
        foreach (var (effect, start) in souls)
            effect.Transform.Position = Vector3.Lerp(start, ViewPosition with { y = Height }, flown);
        if ((progress += dT) < 1)
            return;
        StopSouls();
        VFXPool.Instance.Show(projectileHitTemplate, ArrivalDuration, ViewPosition)!.SetParent(SceneObject);
    }

    private void CollectSouls()
    {
        foreach (var friend in ((MagicMinion)Creep!).FriendlyUnits)
        {
            if (ViewController?.GetCreepView(friend) is not { } view)
                continue;
            var effect = InstantiateViewEffect(projectileTemplate, 0, view.Transform.Position);
            effect.Transform.Forward = ViewPosition - view.Transform.Position;
            souls.Add((effect, view.Transform.Position));
        }

        progress = 0;
    }

    private void StopSouls()
    {
        foreach (var (effect, _) in souls)
            VFXPool.Instance.Release(projectileTemplate, effect);
        souls.Clear();
        progress = null;
    }
}
