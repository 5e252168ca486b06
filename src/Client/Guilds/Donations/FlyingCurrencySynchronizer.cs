namespace Gloamcraft.Client;

/// <summary>
/// While the reward for a donation flies to the header, replaces the header of the guild screen with the counters that
/// receive it.
/// </summary>
public sealed class FlyingCurrencySynchronizer : SceneBehaviourProxy
{
    private const float FadeSeconds = 0.4f, RetrySeconds = 0.1f;

    public List<NComponent> ComponentsToHide { get; } = [];
    public bool IsAnimating { get; private set; }

    private static ApplicationHeaderController Header => ApplicationHeaderController.Instance!;

    /// <summary>The counters are hidden again when the experience has arrived.</summary>
    /// <param name="initialPosition">In the world coordinates of the GUI.</param>
    public void Animate(int gold, int experience, Vector3 initialPosition)
    {
        if (!IsAnimating && MainMenuController.IsOnGuildScreen && !PopupManager.Instance.IsAnyPopupOpened)
            ShowCounters();
        FlyingCurrency.ThrowGold(initialPosition, gold);
        FlyingCurrency.ThrowExperience(initialPosition, Header.XpCurrencyGroup, experience, () => this.OrNull()?.Finish());
    }

    public void Stop()
    {
        if (!IsAnimating)
            return;
        IsAnimating = false;
        ComponentsToHide.ForEach(static part => FadeAnimator.FadeIn(part.OrNull(), FadeSeconds));
        ApplicationHeaderController.Instance?.LevelGroupHolder.Parent!.ForceResize();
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

    /// <summary>
    /// The usual place of the level is covered by the tabs of this screen, so it takes the place of the first hidden part.
    /// </summary>
    private void ShowCounters()
    {
        IsAnimating = true;
        Header.LevelGroupHolder.SetPivotPosition(ComponentsToHide[0].PivotPosition(0, 0.5f), 0, 0.5f);
        ComponentsToHide.ForEach(static part => FadeAnimator.FadeOut(part, FadeSeconds));
        Header.ShowCurrencies();
        Header.ShowLevelProgressBar();
    }

    private void Finish()
    {
        // A popup, for example for a new level, restores the header that it has saved, including the counters. So this waits
        // until it is closed.
        if (PopupManager.Instance.IsAnyPopupOpened)
            InvokeAfterSeconds(RetrySeconds, Finish);
        else
            Stop();
    }
}
