using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The mana bar with the current mana, the current maximum and the amount that a cast has just used.</summary>
public class ManaController : BattleGUIController
{
    private const float CapMoveDuration = 0.3f;
    private const float HintDuration = 5f;

    [Authored(Required = true)] private NComponent manaCount;
    [Authored(Required = true)] private NComponent manaIcon;
    [Authored] private bool disableManaHint;
    [Authored(Required = true)] private NComponent manaBarMaxMana;
    [Authored(Required = true)] private NComponent manaBarCurrentMana;

    /// <summary>The right edge of this component marks the current maximum on the bar.</summary>
    [Authored(Required = true)] private NComponent currentManaCap;

    [Authored] private NLabel? manaCapValue;
    [Authored] private int manaCapValueVisibleUntil = 11;

    /// <summary>True while the GUI is still fading in.</summary>
    public bool NotFullyShownYet => manaIcon.GlobalAlpha < 0.75f;

    protected override void SubscribeToWizard(WizardPlayer player)
    {
        SafeSubscribe(player.CardPlayScheduled, OnScheduleSpellCast);
        SafeSubscribe(player.ManaCapIncreased, UpdateCurrentManaCap);
        SafeSubscribe(manaIcon, MouseEvents.OnPress, OnPress);
        UpdateCurrentManaCap();
        UpdateManaUI();
    }

    protected override void OnScreenSizeChanged() => UpdateCurrentManaCap();

    protected override void EngineUpdate() => UpdateManaUI();

    private void UpdateManaUI()
    {
        if (Wizard?.ManaTimer is not { } mana)
            return;
        manaCount.Sprite!.SpriteName = NumberedSprites.Mana[mana.DisplayedMana];
        manaBarMaxMana.Image!.fillAmount = (float)mana.MaxMana / mana.ManaCap;
        manaBarCurrentMana.Image!.fillAmount = MathF.Min(mana.DisplayedMana + (float)mana.Progress, mana.MaxMana) / mana.ManaCap;
    }

    private void UpdateCurrentManaCap()
    {
        if (Wizard?.ManaTimer is not { } mana)
            return;
        manaCapValue?.Visible = mana.MaxMana < manaCapValueVisibleUntil;
        manaCapValue?.Label!.Text = NLocalization.Get("current_mana_cap_value", [mana.MaxMana.ToStringLookup()]);
        // The target position is calculated in every step, because the bar may get its final size only after the animation has
        // started.
        var start = currentManaCap.X;
        var share = (float)mana.MaxMana / mana.ManaCap;
        currentManaCap.StopAllAnimations(skipCallback: true);
        currentManaCap.AddAnimation01(
            t => currentManaCap.X = Scalar.Lerp(start, currentManaCap.Parent!.Width * share - currentManaCap.Width, t),
            CapMoveDuration);
    }

    private void OnScheduleSpellCast(SpellAction action)
    {
        if (NotFullyShownYet || action.Card is not { DisplayedManaCost: > 0 and var cost } card)
            return;
        if (Wizard!.Mana >= cost)
            MainThreadInvoker.InvokeOnNextUpdate(() => AnimateSpending(cost));
        else
            InvokeAfterSeconds((float)card.SecondsUntilAvailable, () => AnimateSpending(cost));
    }

    /// <summary>
    /// If a cast has been waiting for mana, the battle may end before it is paid, and this component may already be
    /// destroyed.
    /// </summary>
    private void AnimateSpending(int amount)
    {
        if (!this.Alive() || NotFullyShownYet)
            return;
        var copy = WizardEffects.MakeCopyAndFadeOut(
            manaCount, 0.7f, 0f, Dimension.ScaledPixelsToReal(-50f), initialOffsetY: Dimension.ScaledPixelsToReal(-20f));
        copy.Sprite!.SpriteName = NumberedSprites.Mana[amount];
    }

    private void OnPress(EventArgs args)
    {
        if (disableManaHint || args is not PressArgs { IsDown: false })
            return;
        var top = NComponentPositioningHelper.ToRootSpace(manaIcon, NComponentPosition.TopCenter);
        PointDownHint.Show(
            null, NLocalization.Get("manaPopupMessage_info"), top, HintController.CloseStrategy.AnyClick, HintDuration);
    }
}
