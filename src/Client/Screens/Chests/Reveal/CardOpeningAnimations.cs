namespace Gloamcraft.Client;

/// <summary>One card of the reveal as a 3D object. It flies onto the pile, is turned over and glows.</summary>
public sealed partial class CardOpeningAnimations : SceneBehaviourProxyEventDispatcher, NComponent6DScalingParams, ICheckedContent
{
    /// <summary>For cards further down in the pile, only the edge is drawn.</summary>
    public const int NumberOfFullBackCards = 4;

    public static readonly EventType OpeningFinished = EventManager.CreateEventType("Opening finished");
    public static readonly EventType OpeningNewFinished = EventManager.CreateEventType("Opening new finished");

    private const string Show = "Show", Flip = "Card", FlipNew = "CardNew", NewBack = "CardNewBack", Blend = "Blend";

    /// <summary>Marks the card's position in the pile. The animation clips move its first child.</summary>
    [Authored(Required = true)] private Transform manipulator;

    [Authored(Required = true)] private CardTexture3D cardTexture, cardFrame;
    [Authored(Required = true)] private MeshRenderer cardBack;
    [Authored(Required = true)] private Mesh cardMeshBackFull, cardMeshBackPartial;

    /// <summary>The offset from one card in the pile to the next one below it.</summary>
    [Authored] private Vector3 pileStep;

    /// <summary>The share by which each card takes longer to arrive than the previous one.</summary>
    [Authored] private float straggle;

    [Authored] private float templateSize = 1.65f;

    /// <summary>Destroyed when code takes over the movement of the card.</summary>
    private StateMachine? cardAnimator;
    private int cardIndex;

    public Transform ActiveCardTransform => manipulator.GetChild(0);

    public Vector3 TemplateScale(float width, float height) => Vector3.One * (templateSize * height);

    public void SetUpCard(int position, CardRewardInfo reward)
    {
        cardIndex = position;
        manipulator.LocalPosition = pileStep * position;
        cardTexture.SetTexture(reward.Texture);
        cardFrame.SetTexture(CardResources.BigFrameTexture(reward.EffectRarity));
        SetUpEffects(reward);
    }

    public void StartShowAnimation()
    {
        cardAnimator?.Speed = 1 / (1 + straggle * cardIndex);
        cardAnimator?.SetTrigger(Show);
    }

    public void EnableFullBackMesh() => cardBack.SharedMesh = cardMeshBackFull;

    /// <summary>Called when later cards cover this one.</summary>
    public void DisableFrontMesh()
    {
        cardAnimator?.EngineEnabled = false;
        cardTexture.SceneObject.Active = false;
    }

    public void StartOpeningAnimation(bool isNew)
    {
        // Cards that have been turned over are stacked in reverse order, with the latest on top.
        var place = pileStep * cardIndex;
        manipulator.LocalPosition = new Vector3(place.x, place.y, -place.z);
        cardAnimator?.Speed = 1;
        cardAnimator?.SetTrigger(isNew ? FlipNew : Flip);
        StartOpeningEffect(isNew);
        SetUpgradeVfxActive(true);
    }

    public void EndNewCardOpeningAnimation()
    {
        SetNewVfxActive(false);
        cardAnimator?.SetTrigger(NewBack);
        SetUpgradeVfxActive(true);
    }

    public void PrepareForFinalLayout()
    {
        SetUpgradeVfxActive(true);
        DestroyAnimator();
        cardTexture.SceneObject.Active = true;
    }

    /// <summary>The card keeps its pose and can then be moved by code.</summary>
    public void DestroyAnimator()
    {
        Destroy(cardAnimator);
        cardAnimator = null;
    }

    public void ShowAnimationFinished()
    {
        if (cardIndex >= NumberOfFullBackCards)
            cardBack.SharedMesh = cardMeshBackPartial;
    }

    public void OpeningAnimationFinished() => Dispatch(OpeningFinished);

    public void OpeningNewAnimationFinished()
    {
        AudioSystem.PostEvent("UI_SPELLUNLOCK_SEQUENCE_EFFECT_NEW");
        Dispatch(OpeningNewFinished);
    }

    /// <summary>
    /// The reveal ignores taps until the end of the animation has been reported, so every animation must have this event.
    /// </summary>
    public void Check(Action<string> report)
    {
        var animator = GetComponent<StateMachine>();
        animator.ExpectParameters(report, Show, Flip, FlipNew, NewBack, Blend);
        animator.ExpectStateEvent(report, Show, nameof(ShowAnimationFinished));
        animator.ExpectStateEvent(report, Flip, nameof(OpeningAnimationFinished));
        animator.ExpectStateEvent(report, FlipNew, nameof(OpeningNewAnimationFinished));
        animator.ExpectStateEvent(report, NewBack, nameof(OpeningAnimationFinished));
        CheckEffects(report);
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        cardAnimator = GetComponent<StateMachine>();
        FitScreen(() =>
            cardAnimator?.SetFloat(Blend, Scalar.Lerp(0.5f, 1, RevealLayout.WideScreenShare(DisplayChangeMonitor.AspectRatio))));
        CreateEffects();
    }
}
