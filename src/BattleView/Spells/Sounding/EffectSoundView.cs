using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Plays sounds for the events Start and End of an effect on one unit. They come from the unit, or have no position if it has
/// no view.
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
