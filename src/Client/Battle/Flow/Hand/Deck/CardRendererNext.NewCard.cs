using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Presents a new card in a tutorial battle: it is shown large with its description and then moves into the first slot.
/// </summary>
public partial class CardRendererNext
{
    public const string NewCardTemplatePath = "UIPrefabs/Battle/Battle_NewCard";

    /// <summary>The height of the presented card, in scaled pixels.</summary>
    private const float NewCardHeight = 500f;

    public static readonly EventType NextCardAnimationFinished = EventManager.CreateEventType();

    [Authored(Required = true)] private NComponent6D newCardHolder;
    [Authored(Required = true)] private BaseCardRenderer tutorialCardDescription;
    [Authored] private float cameraZ = -4f;
    [Authored] private float animationIntroDuration = 1f;
    [Authored] private float animationOutroDuration = 0.5f;
    [Authored] private float slamDuration = 0.3f;
    [Authored] private float descriptionFade = 0.3f;

    private StateMachine? newCardAnimator;
    private CardInHandRenderer? slamTarget;
    private Action? callback;

    /// <summary>The presented card keeps its size and position when the hand is scaled.</summary>
    public void UpdateScale(float scale)
    {
        var place = newCardHolder.LayoutSettings!;
        newCardHolder.ScaleFromCenter(
            1f / scale, 0.5f - place.CenterHorizontalOffset.Value / newCardHolder.Width,
            1f + place.BottomOffset.Value / newCardHolder.Height);
    }

    /// <summary>
    /// The card stays until <see cref="End"/> is called. The action is called when the card has reached its slot.
    /// </summary>
    public void ShowNewCard(SpellType spellType, Action? onComplete)
    {
        if (!newCardAnimator.Alive())
        {
            var card = newCardHolder.InstantiateTemplate(NewCardTemplatePath)!;
            newCardAnimator = card.GetComponentInChildren<StateMachine>(true)!;
            UICameraFOVController.SetCameraZ(card, cameraZ);
        }
        callback = onComplete;
        uiHolder.Alpha = 0f;
        newCardAnimator.SetTrigger("Reset");
        newCardAnimator.GetComponentInChildren<CardTexture3D>(true)!.SetTexture(SpellTypeUtil.SpellSettings(spellType));
        slamTarget = Hand!.Cards[0];
        slamTarget.Selected = true;
        slamTarget.VisibleAndEnabled = false;
        InvokeAfterSeconds(animationIntroDuration, () => ShowCardInfo(spellType));
    }

    public void ShowCardInfo(SpellType spellType)
    {
        FadeAnimator.FadeIn(tutorialCardDescription, descriptionFade);
        tutorialCardDescription.Data = spellType;
        FitScreen(FitDescription);
    }

    public void End()
    {
        StopAllTimers();
        FadeAnimator.FadeOut(tutorialCardDescription, descriptionFade);
        FadeAnimator.FadeIn(uiHolder, 0.2f);
        newCardAnimator!.SetTrigger("End");
        AudioSystem.PostEvent("TUTORIAL_CARDSLAM_PREPARE");
        InvokeAfterSeconds(animationOutroDuration, Slam);
    }

    void ICheckedContent.Check(Action<string> report) =>
        (Content.Load<SceneObject>(NewCardTemplatePath)?.GetComponentInChildren<StateMachine>(true))
            .ExpectParameters(report, "Reset", "End");

    /// <summary>The number of lines depends on the size of the window.</summary>
    private void FitDescription()
    {
        tutorialCardDescription.GetComponentInChildren<CardRendererDescription>(true)!.Label!.ProcessTextImmediately();
        AutofitUtil.FitToVerticalLayout(tutorialCardDescription);
    }

    private void Slam()
    {
        AudioSystem.PostEvent("TUTORIAL_CARDSLAM_START");
        var card = newCardAnimator!.Transform;
        var slot = slamTarget!.CardHolder;
        var position = card.Position;
        var scale = card.LocalScale;
        var rotation = card.Rotation;
        var shrinking = slot.Height * slot.Transform.Scale.y / (NewCardHeight * card.Scale.y);
        AddAnimation01(
            t =>
            {
                card.Position = Vector3.Lerp(position, slot.PivotPosition(0.5f, 0.5f), t);
                card.LocalScale = scale * Scalar.Lerp(1f, shrinking, t);
                card.Rotation = Quaternion.Slerp(rotation, slot.Transform.Rotation, t);
            },
            EasingFunctions.EaseInQuartic, slamDuration, callback: OnSlammed);
    }

    private void OnSlammed()
    {
        slamTarget!.VisibleAndEnabled = true;
        newCardHolder.DeleteContent();
        newCardAnimator = null;
        tutorialCardDescription.Alpha = 0f;
        Dispatch(NextCardAnimationFinished);
        callback?.Invoke();
    }
}
