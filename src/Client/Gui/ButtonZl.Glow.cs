/*
 * Triggers the glow on up to two state machines and posts a sound that depends on the currency; a
 * positive delay first goes through a timer.
 */
namespace Gloamcraft.Client;

/// <summary>A glow with the sound of coins or gems that draws the player's attention.</summary>
public partial class ButtonZl
{
    private const string ShowTrigger = "Show";

    [Authored] private StateMachine? buttonGlowAnimator;
    [Authored] private StateMachine? currencyGlow;

    public void Glow(float delay, CurrencyType currency)
    {
        if (delay > 0f)
        {
            // Calls itself with no delay, which takes the immediate path. GlowIfEnabled has
            // checked the enabled state before the wait, not after it.
            InvokeAfterSeconds(delay, () => Glow(0f, currency));
            return;
        }

        SetTriggerIfVisible(buttonGlowAnimator, ShowTrigger);
        SetTriggerIfVisible(currencyGlow, ShowTrigger);
        if (currency == CurrencyType.Hard)
            AudioSystem.PostEvent("UI_BUTTON_GEM_GLIMMER");
        else if (currency == CurrencyType.Soft)
            AudioSystem.PostEvent("UI_BUTTON_COIN_GLIMMER");
    }

    public void GlowIfEnabled(float delay, CurrencyType currency)
    {
        if (GlobalIsEnabled)
            Glow(delay, currency);
    }

    public static void SetTriggerIfVisible(StateMachine? animator, string trigger)
    {
        // An animator without any component above it counts as visible.
        if (animator.Alive() && animator.GetComponentInParents<NComponent>(true) is null or { GlobalVisible: true })
            animator!.SetTrigger(trigger);
    }
}
