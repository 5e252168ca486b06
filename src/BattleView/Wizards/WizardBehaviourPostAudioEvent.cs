using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Plays its events only for the player's own wizard, or only for the opponent's.</summary>
public sealed class WizardBehaviourPostAudioEvent : BehaviourPostAudioEvent
{
    public bool IsControlledByUser;

    private bool IsMeant =>
        animator.OrNull()?.GetComponentInParents<WizardView>() is { } view
            && CreepOwnerUtil.IsControlledByUser(view.Owner) == IsControlledByUser;

    protected override void PostEnterEvent()
    {
        if (IsMeant)
            base.PostEnterEvent();
    }

    protected override void PostExitEvent()
    {
        if (IsMeant)
            base.PostExitEvent();
    }
}
