using System.Linq;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Client;

public enum ChestAction
{
    Buy = 0,
    Open = 1,
}

/// <summary>
/// The dialog of a chest. The player can start its timer, pay to open it immediately, or buy it. A chest that is ready opens
/// automatically.
/// </summary>
public sealed partial class OpenChestPopup : ChestPopup, ICheckedContent
{
    private const string Path = "UIPrefabs/Chests/OpenChestPopup";
    private const float FadeDuration = 0.25f;

    [Authored(Required = true)] private ButtonZl openChestButton;

    /// <summary>The parts of the dialog that are hidden for a chest that is ready, and those that are shown instead.</summary>
    [Authored] private List<NComponent> componentsToHide = [], componentsToShow = [];

    [Authored] private float chestSpawningDuration;
    [Authored] private Dimension chestSpawnOnlyLeftOffset;

    private ChestInfo chestInfo = null!;
    private ChestAction chestAction;
    private ChestOfferInfo? chestOfferInfo;

    /// <summary>Set if the rewards are known in advance. The server is not asked then.</summary>
    private List<Reward>? chestRewards;

    /// <summary>True when the popup can no longer be cancelled. The server's response ends it.</summary>
    private bool isOpeningChest;

    public ButtonZl OpenChestButton => openChestButton;

    private static ChestModel Chests => ChestModel.Instance;

    private bool KnowsRewards => chestRewards is { Count: > 0 };

    private bool CanStartTimer => !KnowsRewards && chestInfo.state == ChestState.ClosedChest && Chests.OpeningChest == null;

    public static OpenChestPopup Show(ChestInfo chest) => Show(chest, ChestAction.Open, null, null);

    public static OpenChestPopup ShowBuy(ChestOfferInfo offer) => Show(offer.chestInfo!, ChestAction.Buy, offer, null);

    public static OpenChestPopup ShowChestInfonAndRewards(ChestInfo chest, List<Reward> rewards) =>
        Show(chest, ChestAction.Open, null, rewards);

    public static OpenChestPopup Show(ChestInfo chest, ChestAction action, ChestOfferInfo? offer, List<Reward>? rewards)
    {
        var scope = new MenuScope().SaveHeader();
        Header?.HideUsernameAndRatingGroup();
        Header?.HideLevelGroupHolder();
        return scope.Backdrop().Open<OpenChestPopup>(Path, popup =>
        {
            popup.chestInfo = chest;
            popup.chestAction = action;
            popup.chestOfferInfo = offer;
            popup.chestRewards = rewards;
            popup.Initialize();
        });
    }

    public void Check(Action<string> report)
    {
        var paths = Enum.GetValues<ChestType>().Where(type => type != ChestType.UndefinedChest).Select(ChestUtil.GetTemplatePath);
        foreach (var path in paths.Append(Chest3D.FreeChestPath).Distinct().Where(path => !Platform.Content.Exists(path)))
            report($"There is no chest at '{path}'.");
    }

    public override void PerformDefaultAction() => Close();

    public override void AnimatePopupClosing(Action? callback)
    {
        if (!IsRevealing)
        {
            chestHolder.DeleteContent();
            Screenshot.FadeOutScreen(MyComponent, popLastScreenshot: false, FadeDuration);
        }
        callback?.Invoke();
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        SafeSubscribe(openChestButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_OPENCHEST_BUTTON_PRESS"));
        SafeSubscribe(openChestButton, MouseEvents.OnClick, OnButtonClicked);
        if (chestAction == ChestAction.Buy || KnowsRewards)
            return;
        SafeSubscribe(Chests, ChestModel.OpenChestStarted, OnChestOpened);
        SafeSubscribe(Chests, ChestModel.OpenChestFailed, () => CloseWithToast("open_chest_failed_message"));
        SafeSubscribe(Chests, ChestModel.OpeningChestSuccess, OnTimerStarted);
        SafeSubscribe(Chests, ChestModel.OpeningChestFailed, () => Close(forceClose: true));
        SafeSubscribe(Chests, ChestModel.ChestFinishedOpening, InitChestOpen);
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, RefreshBuyPriceLabel);
    }

    protected override void PopupShown()
    {
        base.PopupShown();
        SpawnChest(hideKeys: false);
    }

    private void Initialize()
    {
        PlaceChest(ChestUtil.GetTemplatePath(chestInfo.type));
        titleLabel.KeyTemplate = "chest_type_" + EnumUtil.NameOf(chestInfo.type);
        if (chestAction == ChestAction.Open && chestInfo.state == ChestState.ReadyChest)
            OpenByItself();
        else
            DescribeChest();
    }

    private void OpenByItself()
    {
        componentsToHide.ForEach(static part => part.VisibleAndEnabled = false);
        componentsToShow.ForEach(static part => part.Visible = true);
        chestHolder.LayoutSettings!.LeftOffset.SetAbsoluteDimension(chestSpawnOnlyLeftOffset);
        chestHolder.Parent!.ForceResize();
        PreventClosing();
        InvokeAfterSeconds(chestSpawningDuration, OpenChest);
    }
}
