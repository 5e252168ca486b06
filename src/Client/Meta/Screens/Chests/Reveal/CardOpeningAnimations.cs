namespace Gloamcraft.Client;

/// <summary>One card of a reveal as a thing in space: it flies onto the pile, flips over, and shines.</summary>
public sealed partial class CardOpeningAnimations : SceneBehaviourProxyEventDispatcher, NComponent6DScalingParams, ICheckedContent
{
    /// <summary>Of cards deeper in the pile only the edge is drawn.</summary>
    public const int NumberOfFullBackCards = 4;

    public static readonly EventType OpeningFinished = EventManager.CreateEventType("Opening finished");
    public static readonly EventType OpeningNewFinished = EventManager.CreateEventType("Opening new finished");

    private const string Show = "Show", Flip = "Card", FlipNew = "CardNew", NewBack = "CardNewBack", Blend = "Blend";

    /// <summary>Stands at the card's place in the pile. Its first child is what the clips move.</summary>
    [Authored(Required = true)] private Transform manipulator;

    [Authored(Required = true)] private CardTexture3D cardTexture, cardFrame;
    [Authored(Required = true)] private MeshRenderer cardBack;
    [Authored(Required = true)] private Mesh cardMeshBackFull, cardMeshBackPartial;

    /// <summary>From one card of the pile to the one under it.</summary>
    [Authored] private Vector3 pileStep;

    /// <summary>By this share each card takes longer to arrive than the one before.</summary>
    [Authored] private float straggle;

    [Authored] private float templateSize = 1.65f;

    /// <summary>Gone once the card is moved by hand.</summary>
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

    /// <summary>Later cards have covered it.</summary>
    public void DisableFrontMesh()
    {
        cardAnimator?.EngineEnabled = false;
        cardTexture.SceneObject.Active = false;
    }

    public void StartOpeningAnimation(bool isNew)
    {
        // Flipped cards stack the other way round: the latest lies on top.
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

    /// <summary>The card stays as it is, for others to move.</summary>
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

    /// <summary>The reveal takes no tap until a flip has reported its end, so every way of flipping must.</summary>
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
        cardAnimator?.SetFloat(Blend, Scalar.Lerp(0.5f, 1, RevealLayout.Wideness(DisplayChangeMonitor.AspectRatio)));
        CreateEffects();
    }
}
