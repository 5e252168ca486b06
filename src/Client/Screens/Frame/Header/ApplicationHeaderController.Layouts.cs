namespace Gloamcraft.Client;

/// <summary>
/// Controls which parts of the header are visible. Screens apply a layout, while popups save the current one and restore it
/// later.
/// </summary>
public sealed partial class ApplicationHeaderController
{
    /// <summary>One entry per call of <see cref="Push"/>: the returned state, and the layout to restore.</summary>
    private readonly List<(HeaderState Ticket, HeaderState Layout)> savedStates = [];

    private NComponent LevelAndXpGroup => MainScreenUserInfo.LevelAndXpGroup;

    public HeaderState Push()
    {
        var saved = Snapshot();
        savedStates.Add((saved, saved));
        return saved;
    }

    public HeaderState PushAndHideEverything()
    {
        var saved = Push();
        ApplyHeaderState(new HeaderState());
        return saved;
    }

    public HeaderState PushAndShowTitleAndBackButton(string title)
    {
        var saved = PushAndHideEverything();
        ShowLevelGroupHolder();
        ShowCurrencyGroupHolder();
        UsernameHolder.Visible = true;
        ShowBackButton();
        ShowTitle(title);
        return saved;
    }

    public void Pop()
    {
        if (savedStates.Count > 0)
            Pop(savedStates[^1].Ticket);
    }

    /// <summary>
    /// Undoes one call of <see cref="Push"/>. If a later call has not been undone yet, the header does not change now, and
    /// undoing that later call restores this layout.
    /// </summary>
    public void Pop(HeaderState saved)
    {
        var index = savedStates.FindIndex(entry => entry.Ticket == saved);
        if (index < 0)
            return;
        var layout = savedStates[index].Layout;
        savedStates.RemoveAt(index);
        if (index == savedStates.Count)
            ApplyHeaderState(layout);
        else
            savedStates[index] = (savedStates[index].Ticket, layout);
    }

    /// <summary>
    /// Applies the layout of a menu screen. If popups have changed the header, the layout is applied when they restore it.
    /// </summary>
    public void FollowScreen(HeaderState state)
    {
        if (savedStates.Count == 0)
            ApplyHeaderState(state);
        else
            savedStates[0] = (savedStates[0].Ticket, state);
    }

    public void ApplyHeaderState(HeaderState state)
    {
        currencyGroup.Visible = state.CurrencyHolderVisible;
        currencyGroup.Enabled = state.CurrencyHolderEnabled;
        LevelGroupHolder.Visible = state.LevelGroupVisible;
        LevelGroupHolder.Enabled = state.LevelGroupEnabled;
        UsernameHolder.Visible = state.UsernameHolderVisible;
        UsernameHolder.Enabled = state.UsernameHolderEnabled;
        SettingsButton.Visible = state.SettingsVisible;
        SettingsButton.Enabled = state.SettingsEnabled;
        usernameGroup.Visible = state.UsernameVisible;
        usernameGroup.Enabled = state.UsernameEnabled;
        RatingGroup.Visible = state.RatingGroupVisible && IsPastTutorial;
        RatingGroup.Enabled = state.RatingGroupEnabled && IsPastTutorial;
        BackButton.VisibleAndEnabled = state.BackButtonVisibleAndEnabled;
        LevelAndXpGroup.VisibleAndEnabled = state.LevelAndXpBarVisibleAndEnabled;
        GoldGroup.VisibleAndEnabled = state.GoldGroupVisibleAndEnabled;
        GemsGroup.VisibleAndEnabled = state.GemsGroupVisibleAndEnabled;
        TitleLabel.Visible = state.TitleLabelVisible;
        TitleLabel.Label!.Text = state.TitleLabelString;
    }

    public void ShowCurrencyGroupHolder() => currencyGroup.VisibleAndEnabled = true;
    public void HideCurrencyGroupHolder() => currencyGroup.VisibleAndEnabled = false;
    public void ShowCurrencies() => GoldGroup.VisibleAndEnabled = GemsGroup.VisibleAndEnabled = true;
    public void HideCurrencies() => GoldGroup.VisibleAndEnabled = GemsGroup.VisibleAndEnabled = false;
    /// <summary>Gold and gems stay visible but can no longer be clicked to open the shop.</summary>
    public void DisableNavigateCurrency() => GoldGroup.Enabled = GemsGroup.Enabled = false;

    public void ShowLevelGroupHolder() => LevelGroupHolder.VisibleAndEnabled = true;
    public void HideLevelGroupHolder() => LevelGroupHolder.VisibleAndEnabled = false;
    public void ShowLevelProgressBar() => LevelAndXpGroup.VisibleAndEnabled = true;
    public void HideLevelProgressBar() => LevelAndXpGroup.VisibleAndEnabled = false;
    public void ShowUsernameAndRatingGroup() => UsernameHolder.VisibleAndEnabled = true;
    public void HideUsernameAndRatingGroup() => UsernameHolder.VisibleAndEnabled = false;
    public void DisableUsernameHolder() => UsernameHolder.Enabled = false;
    public void ShowUsername() => usernameGroup.VisibleAndEnabled = true;
    public void HideUsername() => usernameGroup.VisibleAndEnabled = false;
    public void ShowSettings() => SettingsButton.VisibleAndEnabled = true;
    public void HideSettings() => SettingsButton.VisibleAndEnabled = false;
    public void ShowRatingGroup() => RatingGroup.VisibleAndEnabled = true;
    public void HideRatingGroup() => RatingGroup.VisibleAndEnabled = false;
    public void ShowBackButton() => BackButton.VisibleAndEnabled = true;
    public void HideBackButton() => BackButton.VisibleAndEnabled = false;
    public void HideTitle() => TitleLabel.VisibleAndEnabled = false;

    public void ShowTitle(string title)
    {
        TitleLabel.VisibleAndEnabled = true;
        TitleLabel.Label!.Text = title;
    }

    /// <summary>Checks the state of the component itself, because the whole header may be hidden temporarily.</summary>
    private static bool IsShown(NComponent part) => part.Visible && part.Enabled;

    private HeaderState Snapshot() => new()
    {
        CurrencyHolderVisible = currencyGroup.Visible,
        CurrencyHolderEnabled = currencyGroup.Enabled,
        LevelGroupVisible = LevelGroupHolder.Visible,
        LevelGroupEnabled = LevelGroupHolder.Enabled,
        UsernameHolderVisible = UsernameHolder.Visible,
        UsernameHolderEnabled = UsernameHolder.Enabled,
        SettingsVisible = SettingsButton.Visible,
        SettingsEnabled = SettingsButton.Enabled,
        RatingGroupVisible = RatingGroup.Visible && IsPastTutorial,
        RatingGroupEnabled = RatingGroup.Enabled && IsPastTutorial,
        UsernameVisible = usernameGroup.Visible,
        UsernameEnabled = usernameGroup.Enabled,
        BackButtonVisibleAndEnabled = IsShown(BackButton),
        LevelAndXpBarVisibleAndEnabled = IsShown(LevelAndXpGroup),
        GoldGroupVisibleAndEnabled = IsShown(GoldGroup),
        GemsGroupVisibleAndEnabled = IsShown(GemsGroup),
        TitleLabelVisible = TitleLabel.Visible,
        TitleLabelString = TitleLabel.Label!.Text ?? "",
    };
}
