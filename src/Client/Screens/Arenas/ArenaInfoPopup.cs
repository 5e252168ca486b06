using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Has one page per arena. After a battle that changed the player's arena, it moves from the old page to the new one.
/// </summary>
public sealed class ArenaInfoPopup : Popup, ICheckedContent
{
    private const string TemplatePath = "UIPrefabs/Popups/Arena/ArenaInfoPopup";
    private const float FadeInSeconds = 1f, GlideSeconds = 0.5f, CrossFadeSeconds = 0.35f;

    [Authored(Required = true)] private NScrollableList ArenaList;
    [Authored(Required = true)] private NComponent LeftArrowButton;
    [Authored(Required = true)] private NComponent RightArrowButton;
    [Authored(Required = true)] private NComponent PrimaryTexture;

    /// <summary>The previous picture, which is fading out.</summary>
    [Authored(Required = true)] private NComponent SecondaryTexture;

    private List<ArenaInfo> pages = [];
    private bool focusOnIndexAnimation;
    private int initialShownArena;
    private int focusOnArena;

    public override bool CanBeClosed => true;

    private bool UserMovedToAnotherArena => initialShownArena != focusOnArena;

    public static ArenaInfoPopup Show(int arena) => Show(arena, arena);

    public static ArenaInfoPopup Show(int shownArena, int focusArena) => new MenuScope()
        .TitleAndBackButton(NLocalization.Get("arena_info_popup_title"))
        .BackdropNoOverdraw()
        .Open<ArenaInfoPopup>(TemplatePath, popup =>
        {
            popup.initialShownArena = shownArena;
            popup.focusOnArena = focusArena;
        });

    public void Check(Action<string> report)
    {
        foreach (var level in Pages().Select(arena => arena.ArenaLevel).Prepend(0))
        {
            foreach (var picture in (string[])[ArenaUtil.IconPath(level), ArenaUtil.BackgroundPath(level)])
            {
                if (!Platform.Content.Exists(picture))
                    report($"Arena {level} lacks the picture {picture}.");
            }
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        SubscribeToPaging();
        ArenaList.DataProvider = pages = Pages();
        ArenaList.SelectedIndex = PageOf(initialShownArena);
        FitPages();
        MyComponent.AddResizeAction(FitPages);
        if (UserMovedToAnotherArena)
            AudioSystem.PostEvent("UI_ARENA_LEVELUP_SEQUENCE_START");
        var content = ArenaList.MainPanel.ContentGroup!;
        content.Alpha = 0f;
        FadeAnimator.FadeIn(content, FadeInSeconds, callback: OnFadedIn);
        RefreshButtons();
        PrimaryTexture.Texture!.mainTexture = ArenaUtil.GetArenaBackground(pages[ArenaList.SelectedIndex].ArenaLevel);
        SecondaryTexture.Alpha = 0f;
    }

    private static List<ArenaInfo> Pages()
    {
        var settings = Game.Settings.ArenaSettings!;
        return settings.TeaserArena is { IsTeaser: true } teaser ? [.. settings.ArenaInfos, teaser] : [.. settings.ArenaInfos];
    }

    /// <summary>The arena of the tutorial has no page.</summary>
    private int PageOf(int level) => Math.Max(0, pages.FindIndex(arena => arena.ArenaLevel == level));

    /// <summary>Every page is as large as the screen, also after the window has changed its shape.</summary>
    private void FitPages()
    {
        ArenaList.DesiredRendererSize = new Vector2(MyComponent.Width, MyComponent.Height);
        ArenaList.FocusOnIndex(ArenaList.SelectedIndex, NScrollableList.FocusPosition.Center, animate: false);
        ArenaList.ForceResize();
        PlaceIslands();
    }

    private void SubscribeToPaging()
    {
        var panel = ArenaList.MainPanel;
        SafeSubscribe(LeftArrowButton, MouseEvents.OnClick, () => TurnTo(ArenaList.SelectedIndex - 1));
        SafeSubscribe(RightArrowButton, MouseEvents.OnClick, () => TurnTo(ArenaList.SelectedIndex + 1));
        SafeSubscribe(ArenaList, NBaseList.SelectionChanged, RefreshButtons);
        SafeSubscribe(panel, NDraggableContentHolder.OnDragFinished, OnContentMoved);
        SafeSubscribe(panel, NDraggableContentHolder.AnimationEndedEvent, OnContentMoved);
        SafeSubscribe(panel, NDraggableContentHolder.OnDraggableContentMoved, PlaceIslands);
    }

    private void OnFadedIn()
    {
        if (!UserMovedToAnotherArena)
            return;
        AudioSystem.PostEvent("UI_ARENA_LEVELUP_SEQUENCE_STOP");
        TurnTo(PageOf(focusOnArena));
    }

    private void TurnTo(int page)
    {
        if (page < 0 || page >= pages.Count)
            return;
        ArenaList.SelectedIndex = page;
        focusOnIndexAnimation = true;
        UpdateBackground();
        ArenaList.FocusOnIndex(page, NScrollableList.FocusPosition.Center, true, EasingFunctions.EaseInSine, GlideSeconds, () =>
        {
            focusOnIndexAnimation = false;
            RefreshButtons();
        });
    }

    private void OnContentMoved()
    {
        // This must be the page that fills most of the screen, because the last visible one may be only a narrow strip.
        var page = Scalar.Clamp((int)MathF.Round(ArenaList.PositionOfClippingStart / MyComponent.Width), 0, pages.Count - 1);
        if (focusOnIndexAnimation || page == ArenaList.SelectedIndex)
            return;
        ArenaList.SelectedIndex = page;
        UpdateBackground();
    }

    private void PlaceIslands()
    {
        var position = ArenaList.PositionOfClippingStart / MyComponent.Width;
        for (var i = 0; i < pages.Count; i++)
            Page(i)?.PlaceIsland(i - position);
        for (var i = 0; i < pages.Count; i++)
            Page(i)?.PlaceLights(Page(i + 1));
    }

    private ArenaInfoRenderer? Page(int index) => ArenaList.GetRendererForIndex(index) as ArenaInfoRenderer;

    private void RefreshButtons()
    {
        LeftArrowButton.VisibleAndEnabled = ArenaList.SelectedIndex > 0;
        RightArrowButton.VisibleAndEnabled = ArenaList.SelectedIndex < pages.Count - 1;
    }

    private void UpdateBackground()
    {
        SecondaryTexture.Texture!.mainTexture = PrimaryTexture.Texture!.mainTexture;
        PrimaryTexture.Texture.mainTexture = ArenaUtil.GetArenaBackground(pages[ArenaList.SelectedIndex].ArenaLevel);
        StopAllAnimations(skipCallback: true);
        CrossFade(0f);
        AddAnimation01(CrossFade, CrossFadeSeconds);
    }

    private void CrossFade(float share)
    {
        PrimaryTexture.Alpha = share;
        SecondaryTexture.Alpha = 1f - share;
    }
}
