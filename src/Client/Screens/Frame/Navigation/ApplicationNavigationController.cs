using System.Collections;

namespace Gloamcraft.Client;

/// <summary>The bar at the left edge of the menu with one button per screen.</summary>
public sealed class ApplicationNavigationController : PseudoSingleton<ApplicationNavigationController>
{
    /// <summary>Raised after every tap, even if the screen has not changed.</summary>
    public static readonly EventType CurrentScreenChanged = EventManager.CreateEventType();

    private const float SlideDuration = 0.5f;
    private const float SlideMargin = 20;

    [Authored(Required = true)] private NList menuItemsList;

    /// <summary>In the order of the screens.</summary>
    [Authored] private List<MenuButtonData> iconNames = [];

    [Authored] private Dimension minWidthForScale;
    [Authored] private Dimension widthOnTablet;
    [Authored] private float slideAwayDuration = 0.25f;
    [Authored] private Dimension slideAwayOffset = new(140);

    private MainMenuController? menu;
    private bool isCopy;

    public enum Screens
    {
        Main,
        Guilds,
        Quests,
        Community,
        Shop,
    }

    public NList MenuItemList => menuItemsList;
    public NComponent MyComponent => field ??= GetComponent<NComponent>()!;
    public NGroup? HomeScreenButton => GetButton(Screens.Main);
    public NGroup? QuestButton => GetButton(Screens.Quests);
    public bool IsAlreadyShown => MyComponent.GlobalVisible;

    public NGroup? GetButton(Screens screen) => GetButton((int)screen);

    public NGroup? GetButton(int index) =>
        index >= 0 && index < menuItemsList.DataProvider?.Count ? menuItemsList.GetRendererForIndex(index) : null;

    /// <summary>The button of the current screen always stays enabled.</summary>
    public void SetTabsActive(bool active)
    {
        for (var i = 0; i < iconNames.Count; i++)
            GetButton(i)?.Enabled = active || i == menu!.CurrentScreenIndex;
    }

    /// <summary>
    /// Moves the buttons out to the left until <see cref="SlideBack"/> is called. The background of the bar stays, because
    /// there is nothing behind it.
    /// </summary>
    public void SlideAway()
    {
        NComponentTransitions.SlideOutLeft(
            menuItemsList, slideAwayOffset, slideAwayDuration, 0, EasingFunctions.EaseOutQuadratic);
        MyComponent.Enabled = false;
    }

    public void SlideBack()
    {
        NComponentTransitions.SlideInFromLeft(
            menuItemsList, slideAwayOffset, slideAwayDuration, 0, EasingFunctions.EaseOutQuadratic);
        MyComponent.Enabled = true;
    }

    /// <summary>Creates a copy of the bar above the popups. Its buttons have no function.</summary>
    public ApplicationNavigationController InstantiateCopy(int? panelDepth = null)
    {
        var depth = panelDepth ?? PanelDepths.Instance.PopupMaximum;
        var group = (NGroup)GuiUtil.InstantiateNComponent(TopLayersManager.Instance.GetLayerHolder(depth), MyComponent)!;
        group.Visible = true;
        group.Clickable = true;
        group.Alpha = 1;
        group.IncludeInLayout = false;
        group.MoveTo(NComponentPositioningHelper.ToRootSpace(MyComponent, NComponentPosition.TopLeft));
        UIGroomingCommands.CompressPanelDepths(group, depth + 1);
        var copy = group.GetComponent<ApplicationNavigationController>()!;
        copy.isCopy = true;
        return copy;
    }

    /// <summary>Moves the copy in from the left, runs the given routine, and then moves the copy out and destroys it.</summary>
    public IEnumerator SlideInOut(IEnumerator middle, ApplicationNavigationController copy)
    {
        var outside = -MyComponent.Width - Dimension.ScaledPixelsToReal(SlideMargin);
        yield return copy.Slide("UI_PROFILE_SIDEBAR_IN", outside, 0);
        yield return middle;
        yield return copy.Slide("UI_PROFILE_SIDEBAR_OUT", 0, outside);
        Destroy(copy.SceneObject);
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        menu = SceneObject.FindComponentInParents<MainMenuController>(includeSelf: true);
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        if (isCopy || menu == null)
            return;
        menuItemsList.DataProvider = new List<MenuButtonData>(iconNames);
        menuItemsList.SelectedIndex = menu.CurrentScreenIndex;
        SafeSubscribe(
            menuItemsList, NBaseList.ItemRendererClicked, args => GoTo(((NBaseList.ItemRendererEventArgs)args).Index));
        BackButtonNavigation.Instance.StepBack = GoHome;
        FitScreen(IsTablet, () =>
        {
            menuItemsList.ExchangeWidth(ref widthOnTablet);
            menuItemsList.Parent!.ForceResize();
        });
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (BackButtonNavigation.Instance.StepBack == GoHome)
            BackButtonNavigation.Instance.StepBack = null;
    }

    private bool IsTablet() => Screen.Width < minWidthForScale && AppSettingsZL.Instance is { IsLargeScreen: true };

    private void GoTo(int index)
    {
        menu!.CurrentScreenIndex = index;
        menuItemsList.SelectedIndex = menu.CurrentScreenIndex;
        Dispatch(CurrentScreenChanged);
    }

    /// <summary>Works only while the first button can be clicked, because a tutorial may cover it.</summary>
    private bool GoHome()
    {
        if (menu!.CurrentScreenIndex == MainMenuController.MainScreenIndex || !HomeScreenButton!.IsWithinReach)
            return false;
        GoTo(MainMenuController.MainScreenIndex);
        return true;
    }

    private WaitForSeconds Slide(string sound, float from, float to)
    {
        AudioSystem.PostEvent(sound);
        MyComponent.MoveTo(from, 0);
        AddAnimation(x => MyComponent.MoveTo(x, 0), EasingFunctions.EaseOutQuadratic, from, to, SlideDuration);
        return new WaitForSeconds(SlideDuration);
    }

    public sealed class MenuButtonData
    {
        /// <summary>The sprites have the suffixes "_regular" and "_active".</summary>
        public string IconName = "";

        public string CaptionKey = "";
        public NotificationType NotificationType;

        /// <summary>If true, the icon pulses while its badge is visible.</summary>
        public bool AnimateWithNotification;
    }
}
