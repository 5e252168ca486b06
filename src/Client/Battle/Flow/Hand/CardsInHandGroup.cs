using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A list that shows the hand of one wizard.</summary>
public abstract class CardsInHandGroup : NBaseList
{
    [Authored] private bool isOpponentWizard;

    private WizardPlayer? wizard;

    public bool IsOpponentWizard => isOpponentWizard;

    public WizardPlayer? Wizard
    {
        get => wizard;
        set => BattleBinding.Rebind(ref wizard, value, UnsubscribeFromWizard, SubscribeToWizard);
    }

    protected abstract void OnManaModifiersChanged();

    protected abstract void OnCardAddedToHand(CardInfo card);

    protected abstract void OnCardInHandRemoved(CardInfo card);

    protected abstract void OnCardScheduled(SpellAction action);

    protected abstract void OnCastFailed(SpellAction? action);

    protected override void OnStart()
    {
        base.OnStart();
        BattleBinding.FollowBattle(this, () => Wizard ??= BattleBinding.Player(isOpponentWizard));
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Wizard = null;
    }

    private void SubscribeToWizard(WizardPlayer player)
    {
        player.CardPlayScheduled.Subscribe(OnCardScheduled);
        player.SpellCastFailed.Subscribe(OnCastFailed);
        player.ManaModfiersChanged.Subscribe(OnManaModifiersChanged);
        player.CardsInHand.CardInHandRemoved.Subscribe(OnCardInHandRemoved);
        player.CardsInHand.CardAddedToHand.Subscribe(OnCardAddedToHand);
    }

    private void UnsubscribeFromWizard(WizardPlayer player)
    {
        player.CardPlayScheduled.Unsubscribe(OnCardScheduled);
        player.SpellCastFailed.Unsubscribe(OnCastFailed);
        player.ManaModfiersChanged.Unsubscribe(OnManaModifiersChanged);
        player.CardsInHand.CardInHandRemoved.Unsubscribe(OnCardInHandRemoved);
        player.CardsInHand.CardAddedToHand.Unsubscribe(OnCardAddedToHand);
    }
}
