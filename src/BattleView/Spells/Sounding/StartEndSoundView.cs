using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Plays a sound when the spell starts and when it ends.</summary>
/// <param name="onTarget">If true, the sounds come from the spell's target and not from the view.</param>
public abstract class StartEndSoundView(string start, string? end, bool onTarget) : SpellView
{
    public override void Deactivate()
    {
        // Without a deactivation delay, the base method clears the spell, so the source is read first.
        var source = Source;
        base.Deactivate();
        if (end != null)
            PostOn(source, end);
    }

    private Creep? Source => onTarget ? spell.SingleTarget : null;

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        PostOn(Source, start);
    }
}

public sealed class UndeathSpellView() : StartEndSoundView("NECROMANCY_19_START", "NECROMANCY_19_END", onTarget: true);

public sealed class IgniteSpellView() : StartEndSoundView("CHAOS_00_START", "CHAOS_00_END", onTarget: true);

public sealed class IgniteTwoStacksSpellView() : StartEndSoundView("CHAOS_00_TWOSTACK_START", null, onTarget: true);

public sealed class KillingSpreeSpellView() : StartEndSoundView("CHAOS_11_START", "CHAOS_11_END", onTarget: false);
