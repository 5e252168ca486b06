namespace Gloamcraft.Client;

/// <summary>Sound, language, linked accounts, support and legal information.</summary>
public sealed partial class SettingsPopup : Popup
{
    private const string PopupPath = "UIPrefabs/Popups/SettingsPopup";

    [Authored(Required = true)] private NDraggableContentHolder scrollPanel;
    [Authored(Required = true)] private ToggleButton musicToggleButton;
    [Authored(Required = true)] private ToggleButton sfxToggleButton;
    [Authored(Required = true)] private NSliderBar musicVolume;
    [Authored(Required = true)] private NSliderBar effectsVolume;
    [Authored(Required = true)] private ToggleButton fullScreenToggleButton;
    [Authored(Required = true)] private NGroup changeLanguageButton;
    [Authored(Required = true)] private NLocalizedLabel selectedLanguageLabel;
    [Authored(Required = true)] private LinkLabel tosLinkLabel;
    [Authored(Required = true)] private LinkLabel privacyLinkLabel;
    [Authored(Required = true)] private NGroup userIdLabel;
    [Authored(Required = true)] private NGroup creditsLinkGroup;
    [Authored(Required = true)] private NComponent ContactSupportButton;

    private static AudioPreferences Audio => AudioPreferences.Instance;

    private static string LanguageName => NLocalization.Instance.CurrentLanguage.LanguageInfo.Name;

    public static SettingsPopup Show() =>
        new MenuScope().TitleAndBackButton(NLocalization.Get("settings_popup_title")).Backdrop().Open<SettingsPopup>(PopupPath);

    /// <summary>The popup is closed with the back button in the header.</summary>
    public override void PerformDefaultAction()
    {
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(changeLanguageButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_SETTINGS_LANGUAGE_PRESS"));
        OnClick(changeLanguageButton, "UI_SETTINGS_LANGUAGE_RELEASE", () => ChangeLanguagePopup.Show());
        OnClick(creditsLinkGroup, "UI_SETTINGS_CREDITS_TAP", () => Credits.Show());
        OnClick(ContactSupportButton, "UI_SETTINGS_CHAT_SUPPORT_RELEASE", ContactSupport);
        SafeSubscribe(userIdLabel, MouseEvents.OnClick, ShowUserId);
        SafeSubscribe(LanguageModel.Instance, LanguageModel.LanguageChangingFinished, OnLanguageChanged);
        SetUpSoundSwitch(musicToggleButton, Audio.GlobalMusicEnabled, () => Audio.GlobalMusicEnabled = !Audio.GlobalMusicEnabled);
        SetUpSoundSwitch(sfxToggleButton, Audio.GlobalSFXEnabled, () => Audio.GlobalSFXEnabled = !Audio.GlobalSFXEnabled);
        SetUpVolume(musicVolume, Audio.MusicVolume, volume => Audio.MusicVolume = volume);
        SetUpVolume(effectsVolume, Audio.EffectsVolume, volume => Audio.EffectsVolume = volume);
        SetUpFullScreen();
        SetUpNetworks();
        SetUpLink(privacyLinkLabel, "settings_tab_link_privacy", OptionalModulesSettingsZL.Instance?.PrivacyURL);
        SetUpLink(tosLinkLabel, "settings_tab_link_terms_of_services", OptionalModulesSettingsZL.Instance?.TermsOfServiceURL);
        tosLinkLabel.Parent!.ForceResize();
        FitHeight();
        selectedLanguageLabel.LocalizationMethod = () => LanguageName;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Window.FullScreenChanged -= ShowFullScreen;
    }

    private static void SetUpLink(LinkLabel link, string key, string? address)
    {
        link.Data = new LinkLabel.LinkData(key, address ?? "");
        link.VisibleEnabledAndIncludeInLayout = !string.IsNullOrEmpty(address);
    }

    /// <summary>Otherwise, scrolling would change a volume as soon as its slider is below the pointer.</summary>
    private static void LeaveWheelToRows(NGroup rows)
    {
        foreach (var slider in rows.SceneObject.GetComponentsInChildren<NSliderBar>())
            slider.ScrollIncrement = 0f;
    }

    private static void ContactSupport()
    {
        AnalyticsZlTracker.ClickOnContactSupport(UserModel.Instance.UserId);
        HelpshiftPopup.Show();
    }

    private static void ShowUserId()
    {
        var id = UserModel.Instance.PackedUserId;
        AlertPopup.Show(AlertPopupInfo.OkPopup with
        {
            Title = NLocalization.Get("user_id_popup_title"),
            Message = NLocalization.Get("user_id_popup_message", [id]),
        });
        Services.Clipboard.Text = id;
    }

    /// <summary>The popup is as high as its rows. If the screen has no room for that, the rows scroll.</summary>
    private void FitHeight()
    {
        var rows = scrollPanel.ContentGroup!;
        var view = scrollPanel.Parent!;
        AutofitUtil.FitToVerticalLayout(rows);
        if (rows.Height <= view.Height)
            view.Height = rows.Height;
        else
            LeaveWheelToRows(rows);
        AutofitUtil.FitToVerticalLayout(MyComponent);
        MyComponent.Parent!.ForceResize();
        scrollPanel.ContentChanged(constrainMovement: true);
    }

    private void OnClick(NComponent button, string sound, Action action) => SafeSubscribe(button, MouseEvents.OnClick, () =>
    {
        AudioSystem.PostEvent(sound);
        action();
    });

    private void SetUpSoundSwitch(ToggleButton toggle, bool isOn, Action invert)
    {
        toggle.ManualButtonToggle(isOn);
        SafeSubscribe(toggle, ToggleButton.ToggleButtonStateChanged, () =>
        {
            invert();
            AnalyticsZlTracker.TrackSound(Audio.GlobalMusicEnabled, Audio.GlobalSFXEnabled);
        });
    }

    private void SetUpVolume(NSliderBar slider, float volume, Action<float> set)
    {
        slider.Position = volume;
        SafeSubscribe(slider, NBaseBar.BarPositionChanged, () => set(slider.Position));
    }

    /// <summary>The full screen mode can also be changed with a key, so the switch is updated.</summary>
    private void SetUpFullScreen()
    {
        ShowFullScreen();
        SafeSubscribe(
            fullScreenToggleButton, ToggleButton.ToggleButtonStateChanged, () => Window.IsFullScreen = !Window.IsFullScreen);
        Window.FullScreenChanged += ShowFullScreen;
    }

    private void ShowFullScreen() => fullScreenToggleButton.ManualButtonToggle(Window.IsFullScreen);

    private void OnLanguageChanged(EventArgs args)
    {
        var hasChanged = args is NLocalization.LanguageChangedEventArgs { Success: true };
        Toaster.ToastLocalized(hasChanged ? "change_language_success" : "change_language_failed");
        if (!hasChanged)
            return;
        selectedLanguageLabel.Localize();
        if (PopupManager.Instance.TopPopup == MyComponent)
            ApplicationHeaderController.Instance?.ShowTitle(NLocalization.Get("settings_popup_title"));
        AnalyticsZlTracker.TrackLanguageChanged(LanguageName);
    }
}
