namespace Gloamcraft.Client;

/// <summary>While a donor's reward flies, the guild's header makes way for the counters on which it lands.</summary>
public sealed class FlyingCurrencySynchronizer : SceneBehaviourProxy
{
    private const float FadeSeconds = 0.4f, RetrySeconds = 0.1f;

    public List<NComponent> ComponentsToHide { get; } = [];
    public bool IsAnimating { get; private set; }

    private static ApplicationHeaderController Header => ApplicationHeaderController.Instance!;

    /// <summary>It ends when the experience has landed.</summary>
    /// <param name="initialPosition">In the GUI's world.</param>
    public void Animate(int gold, int experience, Vector3 initialPosition)
    {
        FlyingCurrency.ThrowGold(initialPosition, gold);
        FlyingCurrency.ThrowExperience(initialPosition, Header.XpCurrencyGroup, experience, () => this.OrNull()?.Finish());
        if (IsAnimating || !MainMenuController.IsOnGuildScreen || PopupManager.Instance.IsAnyPopupOpened)
            return;
        IsAnimating = true;
        ComponentsToHide.ForEach(static part => FadeAnimator.FadeOut(part, FadeSeconds));
        Header.ShowCurrencies();
        Header.ShowLevelProgressBar();
    }

    public void Stop()
    {
        if (!IsAnimating)
            return;
        IsAnimating = false;
        ComponentsToHide.ForEach(static part => FadeAnimator.FadeIn(part.OrNull(), FadeSeconds));
        if (!MainMenuController.IsOnGuildScreen)
            return;
        ApplicationHeaderController.Instance?.HideCurrencies();
        ApplicationHeaderController.Instance?.HideLevelProgressBar();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Stop();
    }

    private void Finish()
    {
        // A popup, such as that of a new level, brings the counters back with the header that it has saved.
        if (PopupManager.Instance.IsAnyPopupOpened)
            InvokeAfterSeconds(RetrySeconds, Finish);
        else
            Stop();
    }
}
