namespace Gloamcraft.Client;

/// <summary>Hides the hand at the start of a battle and then moves it in from below the screen.</summary>
public class BattleDeckEntry : SceneBehaviourProxy
{
    /// <summary>Contains the cards, the deck and the mana bar.</summary>
    [Authored(Required = true)] private NComponent cardGroup;

    [Authored(Required = true)] private NComponent cardGroupMover;
    [Authored(Required = true)] private NComponent guiContainer;
    [Authored(Required = true)] private CardInHandList cardsInHandList;
    [Authored] private float slideBgDuration = 0.3f;
    [Authored] private float fanoutCardsDelay = 0.05f;
    [Authored] private float fanoutCardsDuration = 0.35f;
    [Authored(Required = true)] private NComponent mana;

    /// <summary>Before this is set, cards can only be tapped.</summary>
    public bool DraggingIsEnabled { get; set; }

    public void EnableDragging() => DraggingIsEnabled = true;

    public void DisableDragging() => DraggingIsEnabled = false;

    /// <summary>The hand can be used immediately, and the callback is called immediately. Only the display is animated.</summary>
    public void StartAnimation(Action? callback)
    {
        cardGroup.VisibleAndEnabled = true;
        var end = cardGroupMover.Y;
        var way = cardGroup.Height;
        cardGroupMover.Y = end + way;
        AddAnimation01(t => cardGroupMover.Y = end + way * (1f - t), EasingFunctions.EaseOutQuadratic, slideBgDuration);
        GrowManaBar();
        cardsInHandList.AnimateCardsFanOut();
        guiContainer.Enabled = !BattleMaster.Instance.BattleHasEnded;
        SetHandInPlay(true);
        callback?.Invoke();
    }

    public void UpdateCardinHandDraggables(bool enabled)
    {
        foreach (var slot in cardsInHandList.Cards)
        {
            if (slot.CardInHandDraggable is { } draggable)
                draggable.EngineEnabled = draggable.DoMove = enabled;
        }
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        cardGroup.VisibleAndEnabled = false;
        SetHandInPlay(false);
    }

    private void SetHandInPlay(bool inPlay)
    {
        GetComponentInParents<BattleSpellcastingController>()?.ShowCards = inPlay;
        UpdateCardinHandDraggables(inPlay);
    }

    private void GrowManaBar()
    {
        var full = mana.Transform.LocalScale;
        mana.ScaleFromCenter(0f);
        AddAnimation01(
            t => mana.ScaleFromCenter(full * t), EasingFunctions.EaseOutQuadratic, fanoutCardsDuration, fanoutCardsDelay);
    }
}
