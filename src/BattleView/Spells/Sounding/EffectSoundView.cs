using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// An effect on one unit that is heard at its events Start and End: from the unit, or from nowhere when that is not seen.
/// </summary>
public abstract class EffectSoundView(string start, string end) : SpellView
{
    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type is ViewEventType.Start or ViewEventType.End)
            AudioSystem.PostEvent(viewEvent.Type == ViewEventType.Start ? start : end, TargetView?.SceneObject);
    }
}

public sealed class WallOfPainEffectSpellView() : EffectSoundView("NECROMANCY_04_EFFECT_START", "NECROMANCY_04_EFFECT_END");

public sealed class PoisonedWeaponEffectSpellView() : EffectSoundView("NECROMANCY_03_EFFECT_START", "NECROMANCY_03_EFFECT_END");
