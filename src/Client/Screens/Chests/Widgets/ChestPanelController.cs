using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The chest slots of the main screen.</summary>
public sealed class ChestPanelController : Addon<NGroup>
{
    /// <summary>Raised on the panel's group when a slot has opened the popup of its chest.</summary>
    public static readonly EventType StartedOpeningChest = EventManager.CreateEventType();

    [Authored(Required = true)] private NList chestList;
    [Authored] private Dimension minScreenWidthForScaling, widthOnTablet, heightOnTablet;

    public NList ChestList => chestList;

    private static MainScreenActionMutex Mutex => MainScreenActionMutex.Instance!;

    public void UpdateChestList() => chestList.DataProvider = ChestModel.Instance.BattleChestsInStock;

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(ChestModel.Instance, ChestModel.ModelUpdated, UpdateChestList);
        SafeSubscribe(chestList, NBaseList.ItemRendererPressed, OnSlotPressed);
        SafeSubscribe(chestList, NBaseList.ItemRendererClicked, OnSlotClicked);
        FitScreen(() => Screen.Width < minScreenWidthForScaling.ActualValue, () =>
        {
            MyComponent.ExchangeWidth(ref widthOnTablet);
            MyComponent.ExchangeHeight(ref heightOnTablet);
            MyComponent.Parent?.ForceResize();
        });
        UpdateChestList();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        PointUpHint.Hide();
    }

    private static ChestInfo? ChestOf(EventArgs args) =>
        ChestModel.Instance.GetSlot(((NBaseList.ItemRendererEventArgs)args).Index);

    private static void OnSlotPressed(EventArgs args)
    {
        if (Mutex.CanAcquireMutex)
            AudioSystem.PostEvent(ChestOf(args) != null ? "UI_NAV_BUTTON_CHEST_PRESS" : "UI_NAV_BUTTON_NO_CHEST_PRESS");
    }

    private void OnSlotClicked(EventArgs args)
    {
        if (!Mutex.CanAcquireMutex)
            return;
        if (ChestOf(args) is not { } chest)
        {
            AudioSystem.PostEvent("UI_NAV_BUTTON_NO_CHEST_RELEASE");
            return;
        }
        AudioSystem.PostEvent("UI_NAV_BUTTON_CHEST_RELEASE");
        MenuScope.Of(OpenChestPopup.Show(chest)).HoldAction();
        MyComponent.Dispatch(StartedOpeningChest);
    }
}
