namespace Gloamcraft.BattleView;

/// <summary>Plays sounds on its target: one at the start, a looping one shortly afterwards, and one at the end.</summary>
public class InspiringPresenceSpellView : SpellView
{
    [Authored] private float effectLoopDelay;

    private ITimerInfo? loopTimer;

    protected virtual (string Start, string Effect, string End) Sounds =>
        ("DIVINE_09_START", "DIVINE_09_EFFECT", "DIVINE_09_END");

    public override void Deactivate()
    {
        var source = ObjectOf(spell.SingleTarget) ?? SceneObject;
        // A loop that started after the end would never be stopped.
        loopTimer?.Terminate(false);
        base.Deactivate();
        AudioSystem.PostEvent(Sounds.End, source);
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        var source = ObjectOf(spell.SingleTarget) ?? SceneObject;
        AudioSystem.PostEvent(Sounds.Start, source);
        loopTimer = InvokeAfterSeconds(effectLoopDelay, () => AudioSystem.PostEvent(Sounds.Effect, source.OrNull()));
    }
}

/// <summary>The effect that remains on a unit.</summary>
public sealed class InspiringPresenceEffectSpellView : InspiringPresenceSpellView
{
    protected override (string Start, string Effect, string End) Sounds =>
        ("DIVINE_09_MINION_START", "DIVINE_09_MINION_EFFECT", "DIVINE_09_MINION_END");
}
