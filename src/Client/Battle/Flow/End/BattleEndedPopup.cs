using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Shown at the end of every battle with the title and, if the battle counts, the rewards or losses. A tap returns to the
/// menu. Without a result it is the short banner at the start of a battle.
/// </summary>
public sealed partial class BattleEndedPopup : Popup, ICheckedContent
{
    private const string TemplatePath = "UIPrefabs/Popups/BattleEndedPopup";
    private const string Sound = "UI_BATTLEENDED_SCREEN_";

    private const float ResultShade = 0.12f;
    private const float BannerSeconds = 2;
    private const float TutorialSeconds = 10;
    private const float SecondsUntilStory = 1.2f;
    private const float SecondsUntilTapToContinue = 3;

    [Authored(Required = true)] private NComponent popupContent;
    [Authored(Required = true)] private NComponent tapToContinue;
    [Authored(Required = true)] private NLabel story;
    [Authored(Required = true)] private ButtonZl nextBattle;

    /// <summary>After a practice battle, this button returns to the deck that was tested.</summary>
    [Authored(Required = true)] private ButtonZl toDeck;

    private BattleEndArgs? battleEndArgs;
    private bool isLeaving;
    private Action? restoreShade;

    public static BattleEndedPopup Template => NResources.Load<BattleEndedPopup>(TemplatePath)!;

    public bool IsForBattleEnd => battleEndArgs != null;

    /// <summary>True if the popup uses the colours of a victory. The banner at the start uses them too.</summary>
    public bool IsBlue => battleEndArgs is null or { UserIsWinner: true };

    public static BattleEndedPopup ShowEndBattle(BattleEndArgs args)
    {
        var popup = Show(args);
        popup.LightenShade(ResultShade);
        // A lost lesson gives advice and offers another try. The player reads it as long as he needs.
        if (args is { IsTutorial: true, UserIsWinner: true })
            popup.CloseAfterSeconds(TutorialSeconds);
        AudioSystem.PostEvent(args.UserIsWinner ? "WIZARDS_VO_FEMALE_NARRATOR_VICTORY" : "WIZARDS_VO_FEMALE_NARRATOR_DEFEAT");
        return popup;
    }

    public static BattleEndedPopup ShowStartBattle()
    {
        var banner = Show(null);
        banner.tapToContinue.Visible = false;
        banner.CloseAfterSeconds(BannerSeconds);
        banner.LightenShade(0);
        banner.SafeSubscribe(ShownBattle.Current.Ended, () => banner.Close(true));
        return banner;
    }

    /// <summary>Closes the banner at the start of a battle if it is still shown.</summary>
    public static void CloseStartBanner()
    {
        if (PopupManager.Instance.TopPopupAddon is BattleEndedPopup { IsForBattleEnd: false } banner)
            banner.Close(true);
    }

    public void CloseAfterSeconds(float seconds) => InvokeAfterSeconds(seconds, () => Close(true));

    /// <summary>Ignores taps before the title is in place, because they were meant for the battle.</summary>
    public override void PerformDefaultAction()
    {
        if (!PopupIsShown || Animating || isLeaving)
            return;
        Close(true);
        if (IsForBattleEnd)
            PostMoodSound("DISAPPEAR");
        AudioSystem.PostEvent(Sound + "TAPTOCONTINUE_DISAPPEAR");
    }

    public override void Close(bool forceClose = false)
    {
        if (isLeaving || IsForBattleEnd && !forceClose)
            return;
        isLeaving = true;
        if (IsForBattleEnd)
            base.Close(true);
        else
            Dispose(true);
    }

    /// <summary>The result stays visible until the battle's scene is unloaded.</summary>
    public override void DisposeFinal()
    {
        if (!IsForBattleEnd || !NavigationZL.Instance.IsOnBattleScene)
            base.DisposeFinal();
    }

    public void Check(Action<string> report)
    {
        foreach (var flash in Flashes)
            flash.ExpectParameters(report, ShowTrigger);
        var chests =
            SettingsProvider.DefaultProvider.ChestSettings?.chestTypeSequence.Select(Enum.Parse<Protocol.ChestType>) ?? [];
        string[] needed = [ArrowPath, BandPath + Victory, BandPath + Defeat, FlarePath + Victory, FlarePath + Defeat];
        foreach (var path in needed.Union(chests.Select(Chest3D.GetPath)).Where(path => !Platform.Content.Exists(path)))
            report($"The end of a battle shows '{path}', which is missing.");
    }

    protected override void PopupShown()
    {
        base.PopupShown();
        popupContent.VisibleAndEnabled = true;
        StartRoutine(StartAnimations());
        tapToContinue.Visible = IsForBattleEnd;
        tapToContinue.Alpha = 0;
        if (!IsForBattleEnd)
            return;
        SafeSubscribe(BackButtonNavigation.Instance, BackButtonNavigation.BackButtonClicked, PerformDefaultAction);
        foreach (var part in (NComponent[])[story, nextBattle, toDeck])
            part.InvokeAfterSeconds(SecondsUntilStory, () => FadeAnimator.FadeIn(part, 0.4f));
        tapToContinue.InvokeAfterSeconds(SecondsUntilTapToContinue, ShowTapToContinue);
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (battleEndArgs is { HasRewards: true })
            StopAnimations();
        NavigationZL.Instance.LeaveBattle();
    }

    private static BattleEndedPopup Show(BattleEndArgs? args)
    {
        var popup = GuiUtil.InstantiatePopup<BattleEndedPopup>(TemplatePath)!;
        popup.battleEndArgs = args;
        popup.SetupTitle();
        if (args != null)
            popup.PrepareResult(args);
        popup.HideWhatIsAnimated();
        popup.DisplayPopup("");
        return popup;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        restoreShade?.Invoke();
    }

    /// <summary>Makes the background less dark, so that the wizards and the battlefield remain visible.</summary>
    private void LightenShade(float lighter)
    {
        if (PopupManager.Instance.OpenedPopups.Count > 1 || PopupManager.Instance.PopupHolder.Background is not { } shade)
            return;
        var alpha = shade.Alpha;
        shade.Alpha = lighter;
        restoreShade = () => shade.OrNull()?.Alpha = alpha;
    }

    /// <summary>After a lost tutorial battle, offers to repeat it and shows advice.</summary>
    private void OfferNextBattle(BattleEndArgs result)
    {
        nextBattle.VisibleAndEnabled = result.IsMultiplayer;
        if (result is { IsTutorial: true, UserIsWinner: false } && TutorialsModel.Instance.CurrentTutorialBattle is { } lesson)
        {
            nextBattle.VisibleAndEnabled = story.Visible = true;
            nextBattle.MainLabelAsLocalizedLabel!.KeyTemplate = "post_battle_popup_again";
            story.Label!.Text = NLocalization.Get("post_battle_popup_story_lesson", [NLocalization.Get(lesson.AdviceKey)]);
        }
        if (result.IsPractice)
            OfferAnotherPractice();
        this.OnButton(nextBattle, "UI_NAV_BUTTON_BATTLE", () =>
        {
            PerformDefaultAction();
            result.GoesOn = isLeaving;
        });
    }

    /// <summary>After a practice battle, one button starts the next one and another leads back to the deck.</summary>
    private void OfferAnotherPractice()
    {
        nextBattle.VisibleAndEnabled = toDeck.VisibleAndEnabled = true;
        nextBattle.MainLabelAsLocalizedLabel!.KeyTemplate = "post_battle_popup_practice_again";
        this.OnButton(toDeck, "UI_NAV_BUTTON_BATTLE", PerformDefaultAction);
    }

    private void ShowTapToContinue()
    {
        FadeAnimator.FadeIn(tapToContinue, 0.5f);
        AudioSystem.PostEvent(Sound + "TAPTOCONTINUE_APPEAR");
    }

    private void PostMoodSound(string happening) => AudioSystem.PostEvent(Sound + (IsBlue ? "VICTORY_" : "DEFEAT_") + happening);
}
