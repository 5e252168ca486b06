using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The button that buys a card for mana. It is visible only while the hand is empty.</summary>
public class DrawNextCardController : NGroup
{
    [Authored(Required = true)] public CardRendererManaCost ManaCost;

    /// <summary>Fills up from the moment when the button is pressed until the card arrives.</summary>
    [Authored(Required = true)] public NComponent CastProgressSprite;

    [Authored(Required = true)] public NComponent Title;
    [Authored] public Color NotEnoughManaColor;

    private CardInfo? drawNextCard;

    public void Init()
    {
        if (!TutorialsModel.Instance.AreAllTutorialBattlesFinished)
            return;
        drawNextCard = BattleMaster.Instance.UserPlayer?.Deck.DrawNextCardSpellCard;
        ManaCost.Data = drawNextCard;
        Title.Label!.Text = drawNextCard?.Settings!.Title;
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(this, MouseEvents.OnClick, OnClick);
    }

    protected override void EngineUpdate()
    {
        if (drawNextCard is not { Wizard.CardsInHand.Cards.Count: 0 } card)
        {
            VisibleAndEnabled = false;
            return;
        }
        var scheduled = card.AlreadyScheduled;
        Visible = true;
        Enabled = !scheduled;
        Title.Visible = !scheduled;
        CastProgressSprite.Visible = scheduled;
        Background!.Widget!.SetColorAndPreserveAlpha(scheduled || card.CanBePlayed ? Color.White : NotEnoughManaColor);
    }

    private void OnClick()
    {
        AudioSystem.PostEvent("UI_NAV_BUTTON_PAUSEMENUITEM_RELEASE");
        var wizard = drawNextCard!.Wizard!;
        if (!drawNextCard.CanBePlayed)
        {
            wizard.Toast(NLocalization.Get("manaPopupMessage_need"));
            return;
        }
        wizard.ScheduleSpellCasting(drawNextCard, NVector2.zero);
        Enabled = Title.Visible = false;
        AddAnimation01(t => CastProgressSprite.Image!.fillAmount = t, (float)BattleBinding.Settings.SpellDelay);
    }
}
