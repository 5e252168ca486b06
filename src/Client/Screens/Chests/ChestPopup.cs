using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// The base of popups in which a chest falls into view and opens. Everything that it borrows from the menu is passed on to
/// the reveal popup.
/// </summary>
public abstract class ChestPopup : Popup
{
    private const float FlashRise = 0.12f, FlashFall = 0.35f;

    [Authored(Required = true)] protected NComponent6D chestHolder;

    /// <summary>The time in seconds between receiving the rewards and starting their reveal.</summary>
    [Authored] private float chestFlashDuration = 0.7f;

    protected Chest3D? chest3D;

    /// <summary>The reveal popup that has been created but is still hidden by the flash.</summary>
    private OrbOpeningPopup? nextReveal;

    /// <summary>Whether the chest is open, but the server has not sent its contents yet.</summary>
    public bool AwaitsRewards => IsOpen && !IsRevealing;

    protected bool IsOpen { get; set; }

    /// <summary>True when the rewards have been received. From then on, only the reveal may close this popup.</summary>
    protected bool IsRevealing { get; private set; }

    protected static ApplicationHeaderController? Header => ApplicationHeaderController.Instance;

    /// <summary>
    /// If the popup is closed before the flash has ended, the rewards are still revealed. Otherwise the cards would be lost.
    /// </summary>
    public override void Close(bool forceClose = false)
    {
        if (forceClose && nextReveal.OrNull() is { } reveal)
        {
            nextReveal = null;
            MenuScope.Of(this).HandOverTo(reveal);
            reveal.StartAnimations(null, "UI_SPELLUNLOCK_SEQUENCE_ENTER");
        }
        base.Close(forceClose);
    }

    /// <summary>Creates the chest, which is invisible until <see cref="SpawnChest"/> is called.</summary>
    protected void PlaceChest(string templatePath)
    {
        chest3D = chestHolder.InstantiateTemplate<Chest3D>(templatePath);
        chest3D?.ChestSceneObject.Active = false;
        chest3D?.ChestVFX?.Active = false;
    }

    protected void SpawnChest(bool hideKeys)
    {
        chest3D?.ChestSceneObject.Active = true;
        chest3D?.Spawn(hideKeys, chestStockFull: false);
        chest3D?.ChestVFX?.Active = true;
    }

    /// <param name="onClose">Called when the reveal has been closed.</param>
    protected void Reveal(List<Reward> rewards, Action? onClose = null)
    {
        if (IsRevealing)
            return;
        var reveal = OrbOpeningPopup.CreatePopup(rewards, chestHolder.PivotPosition(0.5f, 0.5f), onClose);
        IsRevealing = true;
        nextReveal = reveal;
        if (GetComponent<MainScreenActionRelease>() is { } release)
        {
            release.Ignore();
            reveal.SceneObject.AddComponent<MainScreenActionRelease>();
            MainScreenActionMutex.Instance.OrNull()?.TryAcquireMutex();
        }
        AudioSystem.PostEvent("UI_OPENCHEST_CHEST_EXPLODE");
        chest3D?.ChestVFXAnimator?.SetTrigger(Chest3D.EndTrigger);
        // The popups are exchanged when the flash is brightest.
        InvokeAfterSeconds(chestFlashDuration - FlashRise, static () => WizardEffects.FlashScreen(FlashRise, FlashFall, 0));
        InvokeAfterSeconds(chestFlashDuration, () =>
        {
            chest3D?.HideChestOnOpen();
            Close(forceClose: true);
        });
    }

    protected void CloseWithToast(string key)
    {
        Close(forceClose: true);
        Toaster.ToastLocalized(key);
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        // The program has only one global lightmap, and another popup may have changed it.
        SafeSubscribe(StaticEventDispatcher, PopupClosingEnded, () => chest3D.OrNull()?.SetLightmap());
    }
}
