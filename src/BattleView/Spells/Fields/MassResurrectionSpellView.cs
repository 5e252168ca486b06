using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Marks the positions of dead units until they are revived.</summary>
public sealed class MassResurrectionSpellView : MultiEffectSpellView
{
    /// <summary>The duration in seconds of a unit's death animation.</summary>
    private const float GraveDelay = 1;

    [Authored] private SceneObject? leftGraveEffect, rightGraveEffect;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type == ViewEventType.UnitDied && ViewOf(viewEvent.Data as Creep) is { } fallen)
            MarkSoon(fallen);
    }

    private void MarkSoon(CreepView fallen) => InvokeWhileShown(GraveDelay, () =>
    {
        var lifetime = (float)spell.Duration + DeactivationDelay - spell.InterpolatedTimeSinceInitialization();
        var grave = IsLeftPlayer ? leftGraveEffect : rightGraveEffect;
        if (fallen.Alive())
            CreateEffect(lifetime, grave, fallen.Transform.Position, fallen.Transform.Rotation);
    });
}
