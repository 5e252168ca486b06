using System.Collections;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The deck editor with the slots of the deck above and the collection below. All changes go through
/// <see cref="DeckEditingModel"/>, which also saves them.
/// </summary>
public partial class EditDeckController : Popup
{
    public const string TemplatePath = "UIPrefabs/Popups/MainMenu/EditDeckController";
    private const string DraggablePath = "UIPrefabs/EditDeck/EditDeckDraggable";
    private const string ScreenName = "EditDeck";

    /// <summary>The minimum aspect ratio at which the deck and the wizard fit side by side.</summary>
    private const float NarrowestShape = 1.6f;

    /// <summary>
    /// Half the height of the standard page, and the part of it that is used by the beam between deck and collection.
    /// </summary>
    private const float Half = 400f, Beam = 67f;

    /// <summary>The distance between two columns of the collection, and the width of its margin plus half a column.</summary>
    private const float Column = 126f, EdgeAndHalf = 86f;

    /// <summary>Contains everything except the background. On a narrow screen it keeps its width and is scaled down.</summary>
    [Authored(Required = true)] private NGroup page;
    [Authored(Required = true)] private UITab editDeckTab;
    [Authored(Required = true)] private NList deckList;
    [Authored(Required = true)] private NScrollableList availableSpellsList;
    [Authored(Required = true)] private NComponent cardFoundLabel;
    [Authored(Required = true)] private NComponent deselectCardsOnClick;
    [Authored(Required = true)] private UpgradeCardTutorial upgradeCardTutorial;
    [Authored(Required = true)] private EditDeckFullDeckTutorial editDeckFullDeckTutorial;
    private bool needToUpdate;

    /// <summary>This only changes which cards glow. It waits while a card is selected, because an update deselects it.</summary>
    private bool walletHasChanged;

    public static EditDeckController? Instance { get; private set; }

    public NList DeckList => deckList;

    /// <summary>The template for the dragged card. It is null until the tutorial battles are finished.</summary>
    public EditDeckDraggable? DraggableTemplate { get; private set; }

    public bool DeckWasComplete { get; private set; }

    /// <summary>
    /// False if the deck was incomplete from the start, so that such a deck does not prevent the player from leaving.
    /// </summary>
    public bool MustCompleteDeckBeforeClosing => DeckWasComplete && !Model.DeckComplete;

    public float UIScale => MathF.Min(1f, MyComponent.Width / page.Width);

    private static DeckEditingModel Model => DeckEditingModel.Instance;

    public static EditDeckController Show(WizardType wizardType)
    {
        Model.LoadDeck(wizardType);
        var editor = Open();
        editor.SafeSubscribe(editor.practiceButton, MouseEvents.OnClick, editor.OnPracticeButtonClick);
        return editor;
    }

    /// <summary>There is no practice battle with an event's deck. The button fills its empty slots instead.</summary>
    public static EditDeckController ShowLiveEvent()
    {
        Model.LoadLiveEventDeck();
        var editor = Open();
        editor.practiceButton.MainLabelAsLocalizedLabel!.KeyTemplate = "live_event_edit_deck_fill";
        editor.SafeSubscribe(editor.practiceButton, MouseEvents.OnClick, Model.AddMissingCards);
        return editor;
    }

    /// <summary>If this is called several times in a frame, the lists are still updated only once.</summary>
    public void SignalToUpdateEverything() => needToUpdate = true;

    /// <summary>Refuses even a forced close while the deck must be completed.</summary>
    public override void Close(bool forceClose = false)
    {
        if (MustCompleteDeckBeforeClosing)
        {
            DeckNotCompletePopup();
            return;
        }
        CardRendererSelectable.DeselectAll();
        base.Close(forceClose);
    }

    /// <summary>The editor can be closed only with the back button in the header.</summary>
    public override void PerformDefaultAction()
    {
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(Model, DeckEditingModel.ModelUpdated, SignalToUpdateEverything);
        SafeSubscribe(WalletModel.Instance, WalletModel.ModelUpdated, () => walletHasChanged = true);
        foreach (var change in (EventType[])[CardModel.CardUpgraded, CardModel.CardUnlocked, CardModel.CardMarkedAsViewed])
            SafeSubscribe(CardModel.Instance, change, SignalToUpdateEverything);
        SafeSubscribe(deselectCardsOnClick, MouseEvents.OnClick, () => CardRendererSelectable.DeselectAll());
        SetUpAreas();
        SetUpQuestions();

        UpdateEverything();
        AudioSystem.PostEvent(AudioEventsCache.GetUiTabSwitchInName(ScreenName, Model.ActiveWizard.ToString()));
        AudioSystem.PostEvent("UI_POPUP_EDITDECKCONTROLLER_CLONE__SHOW");
        StartRoutine(RunTutorials());
    }

    protected override void OnClose()
    {
        base.OnClose();
        AudioSystem.PostEvent(AudioEventsCache.GetUiTabSwitchOutName(ScreenName, Model.ActiveWizard.ToString()));
        AudioSystem.PostEvent("UI_POPUP_EDITDECKCONTROLLER_CLONE__CLOSE");
    }

    protected override void EngineLateUpdate()
    {
        if (needToUpdate || walletHasChanged && CardRendererSelectable.SelectedCard == null)
            UpdateEverything();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (Instance == this)
            Instance = null;
    }

    private static EditDeckController Open()
    {
        var scope = new MenuScope().SaveHeader();
        if (ApplicationHeaderController.Instance is { } header)
        {
            header.ShowCurrencyGroupHolder();
            header.ShowLevelGroupHolder();
            header.HideUsername();
            header.HideRatingGroup();
            header.DisableUsernameHolder();
            header.HideSettings();
            header.HideTitle();
            header.ShowBackButton();
        }
        return scope.BackdropNoOverdraw().Open<EditDeckController>(TemplatePath, editor => editor.Fill());
    }

    private void Fill()
    {
        Instance = this;
        DeckWasComplete = Model.DeckComplete;
        if (TutorialsModel.Instance.AreAllTutorialBattlesFinished)
            DraggableTemplate = NResources.Load<EditDeckDraggable>(DraggablePath);
        editDeckTab.TitleLocalizationKey =
            Model.IsLiveEvent ? "live_event_edit_deck_title" : "edit_deck_title_" + Model.ActiveWizard.LowerName();
        MyComponent.AddResizeAction(FitPage);
        // If the screen has exactly the size of the template, no resize event is raised, so this is called here.
        FitPage();
    }

    private void FitPage()
    {
        // If the player does not have enough cards, a hint is shown next to the deck, which needs more space.
        var shape = Model.CanHaveFullDeck ? NarrowestShape : GuiSettings.Instance.AspectRatioInEditor;
        page.Width = MathF.Max(MyComponent.Width, MyComponent.Height * shape);
        page.Height = MyComponent.Height / UIScale;
        page.ScaleFromCenter(UIScale, 0f, 0f);
        // On a narrow screen, the additional height is used for the collection.
        var growth = (Half / UIScale - Beam) / (Half - Beam);
        // The last column is visible only partly, to show that there are more cards.
        var columns = MathF.Ceiling((page.Width / growth - EdgeAndHalf) / Column);
        growth = page.Width / (EdgeAndHalf + columns * Column);
        availableSpellsList.Width = page.Width / growth;
        availableSpellsList.ScaleFromCenter(growth);
        availableSpellsList.Parent!.ForceResize();
    }

    private void UpdateEverything()
    {
        needToUpdate = walletHasChanged = false;
        CardRendererSelectable.DeselectAll();
        availableSpellsList.DataProvider = Model.DeckSpellPool;
        deckList.DataProvider = Model.IsWizardUnlocked ? Model.CurrentSpellList : [];
        // For an event's deck the button fills the empty slots.
        practiceButton.Enabled = !Model.IsLiveEvent || !Model.DeckComplete;
        cardFoundLabel.Label!.Text = NLocalization.Get(
            "user_spells_found",
            [CardModel.Instance.UnlockedCards.Count.ToStringLookup(), CardData.Instance.AllSpells.Count.ToStringLookup()]);
    }

    private IEnumerator RunTutorials()
    {
        yield return upgradeCardTutorial.StartTutorialAndWaitComplete();
        yield return editDeckFullDeckTutorial.StartTutorialAndWaitComplete();
    }
}
