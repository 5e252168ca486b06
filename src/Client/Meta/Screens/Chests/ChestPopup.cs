using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>A popup in which a chest drops and bursts. It leaves all that it has borrowed to the reveal.</summary>
public abstract class ChestPopup : Popup
{
    private const float FlashRise = 0.12f, FlashFall = 0.35f;

    [Authored(Required = true)] protected NComponent6D chestHolder;

    /// <summary>Seconds from the hand-over of the rewards to the start of their reveal.</summary>
    [Authored] private float chestFlashDuration = 0.7f;

    protected Chest3D? chest3D;

    /// <summary>Made, but still hidden behind the flash.</summary>
    private OrbOpeningPopup? nextReveal;

    /// <summary>The rewards are there, and nothing but their reveal may end the popup.</summary>
    protected bool IsRevealing { get; private set; }

    protected static ApplicationHeaderController? Header => ApplicationHeaderController.Instance;

    /// <summary>Closed before the flash is over, it shows the rewards all the same, or the cards would be lost.</summary>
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

    /// <summary>Out of sight until <see cref="SpawnChest"/>.</summary>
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

    /// <param name="onClose">Runs when the reveal has closed.</param>
    protected void Reveal(List<Reward> rewards, Action? onClose = null)
    {
        if (IsRevealing)
            return;
        var reveal = OrbOpeningPopup.CreatePopup(rewards, chestHolder.PivotPosition(0.5f, 0.5f), onClose);
        (IsRevealing, nextReveal) = (true, reveal);
        if (GetComponent<MainScreenActionRelease>() is { } release)
        {
            release.Ignore();
            reveal.SceneObject.AddComponent<MainScreenActionRelease>();
            MainScreenActionMutex.Instance.OrNull()?.TryAcquireMutex();
        }
        AudioSystem.PostEvent("UI_OPENCHEST_CHEST_EXPLODE");
        chest3D?.ChestVFXAnimator?.SetTrigger(Chest3D.EndTrigger);
        // The change of popups happens at the height of the flash.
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
        // The lightmap is one for the whole program, and another popup may have put its own there.
        SafeSubscribe(StaticEventDispatcher, PopupClosingEnded, () => chest3D.OrNull()?.SetLightmap());
    }
}
