namespace Gloamcraft.Client;

/// <summary>The player's arena on the main screen. A click opens the list of all arenas.</summary>
public sealed class ArenaController : Addon<NGroup>
{
    [Authored(Required = true)] private NComponent arenaClickable;
    [Authored(Required = true)] private NComponent arenaIcon;
    [Authored(Required = true)] private NComponent tutorialArena;
    [Authored(Required = true)] private NGroup tutorialArenaNameHolder;
    [Authored(Required = true)] private NGroup ArenaNameHolder;

    private static int Level => UserModel.Instance.ArenaLevel;

    private static bool IsInTutorial => !TutorialsModel.Instance.AreAllTutorialBattlesFinished;

    protected override void EngineStart()
    {
        base.EngineStart();
        OnArenaChanged();
        SafeSubscribe(arenaClickable, MouseEvents.OnClick, OnIconClicked);
        SafeSubscribe(arenaClickable, MouseEvents.OnPress, () => AudioSystem.PostEvent("UI_ARENAINFO_BUTTON_PRESS"));
        SafeSubscribe(UserModel.Instance, UserModel.ArenaUp, OnArenaChanged);
        SafeSubscribe(UserModel.Instance, UserModel.ArenaDown, OnArenaChanged);
        SafeSubscribe(tutorialArena, MouseEvents.OnClick, () => Toaster.ToastLocalized("tutorial_arena_click_toast"));
        tutorialArena.VisibleAndEnabled = tutorialArenaNameHolder.VisibleAndEnabled = IsInTutorial;
        arenaIcon.VisibleAndEnabled = ArenaNameHolder.VisibleAndEnabled = !IsInTutorial;
    }

    private static void OnIconClicked()
    {
        AudioSystem.PostEvent("UI_ARENAINFO_BUTTON_RELEASE");
        if (MainScreenActionMutex.Instance is not { CanAcquireMutex: false })
            ArenaInfoPopup.Show(Level);
    }

    private void OnArenaChanged()
    {
        arenaIcon.Texture!.mainTexture = ArenaUtil.GetArenaIcon(Level);
        if (IsInTutorial)
            tutorialArena.Texture!.mainTexture = ArenaUtil.GetArenaIcon(0);
        tutorialArenaNameHolder.MainLabelAsLocalizedLabel!.LocalizationMethod = () => ArenaUtil.GetArenaName(0);
        ArenaNameHolder.MainLabelAsLocalizedLabel!.SetLocalizationSettings("arena_name", Level.ToStringLookup());
    }
}
