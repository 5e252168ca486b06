using static Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Client;

/// <summary>The animations of a chest: its arrival, the wobbling until it is started, and the jumping when it is ready.</summary>
public sealed partial class ChestMainMenuRenderer : ICheckedContent
{
    private const string SpawnEffectPath = "UIPrefabs/Chests/ChestSpawnVFX", ReadyTrigger = "Ready";
    private const float SpawnDelay = 0.2f, SpawnDuration = 0.4f, WiggleDuration = 0.7f, WigglePause = 0.5f;

    [Authored(Required = true)] private StateMachine chestReadyAnimator;
    [Authored(Required = true)] private NComponent6D chestSpawnVFXTemplate;
    [Authored] private float wiggleDegrees = 1;

    private NAnimation? shakeAnimation;

    private bool ShouldWiggle =>
        chestInfo is { state: ChestState.ClosedChest } && !Chests.HasAnyReadyChest && Chests.OpeningChest == null;

    public void Check(Action<string> report) => chestReadyAnimator.ExpectParameters(report, ReadyTrigger);

    private void RefreshReadyAnimation()
    {
        chestReadyAnimator.SceneObject.Active = chestInfo is { state: ChestState.ReadyChest };
        chestReadyAnimator.SetTrigger(ReadyTrigger);
    }

    private void CheckForShakeAnimation(float delay)
    {
        if (ShouldWiggle)
        {
            shakeAnimation ??= AddAnimation(
                Wiggle, EasingFunctions.EaseInOutSine, 0, MathF.PI, WiggleDuration, timeToStart: delay, callback: OnWiggled);
            return;
        }
        shakeAnimation?.Stop(skipCallback: true);
        shakeAnimation = null;
        Wiggle(0);
    }

    private void Wiggle(float phase) => chestTexture.RotateFromCenter(wiggleDegrees * MathF.Sin(4 * phase));

    private void OnWiggled()
    {
        shakeAnimation = null;
        CheckForShakeAnimation(WigglePause);
    }

    private void StopSpawnEffect()
    {
        StopAllTimers();
        FadeAnimator.StopFading(emptySlotGroup);
        emptySlotGroup.Alpha = 1;
        emptySlotGroup.Visible = chestInfo == null;
        // While a chest arrives, the chest's own text is shown in this place.
        emptySlotGroup.MainLabel?.Visible = chestInfo == null;
        chestSpawnVFXTemplate.DeleteContent();
    }

    private void AwaitSpawnEffect()
    {
        Chests.NewChestAddedToSlot = -1;
        emptySlotGroup.Visible = true;
        chestTexture.Visible = false;
        InvokeAfterSeconds(SpawnDelay, PlaySpawnEffect);
    }

    private void PlaySpawnEffect()
    {
        AudioSystem.PostEvent("UI_CHEST_APPEAR");
        chestSpawnVFXTemplate.InstantiateTemplate<ChestSpawnVFX>(SpawnEffectPath)?.SetTexture(chestTexture.Texture!.mainTexture);
        FadeAnimator.FadeOut(emptySlotGroup, SpawnDuration, callback: () =>
        {
            chestTexture.Visible = true;
            chestSpawnVFXTemplate.DeleteContent();
        });
    }
}
