using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// A disease that stays on a unit and jumps to the next one in an arc. Its child objects move, and the view itself stays in
/// place.
/// </summary>
public sealed class PlagueSpellView : SpellView<PlagueSpell>
{
    /// <summary>Maps the remaining share of the jump to the height, in multiples of the jump's length.</summary>
    [Authored] private AnimationCurve heightCurve = new();

    /// <summary>The first of these plays the sounds.</summary>
    [Authored(Required = true)] private List<Transform> projectile = [];

    private float initialTargetDistance = 1;
    private Creep? infectedTarget;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        if (viewEvent.State == ViewEventType.TargetReached.ToHashLookup())
            OnTargetReached(viewEvent.Data as Creep);
        else if (viewEvent.State == HostHoppingSpell.LeftBodyId)
            OnLeftBody();
        base.OnViewEvent(viewEvent);
    }

    public override void Deactivate()
    {
        var fromWizard = spell.MovingFromWizard;
        base.Deactivate();
        if (infectedTarget != null)
            PostOn(infectedTarget, "NECROMANCY_08_ON_UNIT_END");
        else
            PostInFlight(fromWizard ? "NECROMANCY_08_START_FADEOUT" : "NECROMANCY_08_JUMP_FADEOUT");
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        infectedTarget = null;
        PostInFlight("NECROMANCY_08_START");
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        if (spell is { MovingFromWizard: true, OutOfBodyProjectile: { } flying })
            initialTargetDistance = DistanceToGo(flying.Position, flying);
    }

    protected override void UpdateView(float dT)
    {
        var height = 0f;
        if (spell.OutOfBodyProjectile is { } flying && initialTargetDistance > 0)
        {
            var toGo = DistanceToGo(flying.InterpolatedPosition(Interpolation), flying);
            height = initialTargetDistance * heightCurve.Evaluate(toGo / initialTargetDistance);
        }

        foreach (var part in projectile)
            part.Position = spell.ShownPosition.ToWorldPosition(height);
        base.UpdateView(dT);
    }

    protected override void SyncPosition()
    {
    }

    private static float DistanceToGo(NVector2 from, Projectile flying) =>
        (float)NVector2.Distance(from, flying.TargetCreep?.InterpolatedPosition(Interpolation) ?? flying.TargetLocation);

    private void OnTargetReached(Creep? host)
    {
        infectedTarget = host;
        PostOn(host, "NECROMANCY_08_ON_UNIT");
    }

    private void OnLeftBody()
    {
        if (spell?.OutOfBodyProjectile is not { } flying)
            return;
        initialTargetDistance = DistanceToGo(flying.Position, flying);
        infectedTarget = null;
        PostInFlight("NECROMANCY_08_JUMP");
    }

    private void PostInFlight(string audioEvent) => AudioSystem.PostEvent(audioEvent, projectile[0].SceneObject);
}
