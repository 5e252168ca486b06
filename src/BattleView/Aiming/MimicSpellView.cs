using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The shimmering effect on the mimic card. It flares up whenever the card copies another one.</summary>
public sealed class MimicSpellView : CardInHandVfx
{
    public override void OnCardSelected() => AudioSystem.PostEvent("ILLUSION_10_SELECTED_TAP");

    public override void OnCardDragStarted() => AudioSystem.PostEvent("ILLUSION_10_SELECTED_DRAG");

    public override void OnCardReplace() => AudioSystem.PostEvent("ILLUSION_10_START");

    protected override void OnCardScheduled(SpellAction action)
    {
        if (action.Card == Card)
            AudioSystem.PostEvent("ILLUSION_10_END");
    }

    protected override void OnCardEvent(object? argument)
    {
        if (Card is not MimicCard)
            return;
        Animator?.SetTrigger("Activate");
        AudioSystem.PostEvent("ILLUSION_10_EFFECT");
    }
}
