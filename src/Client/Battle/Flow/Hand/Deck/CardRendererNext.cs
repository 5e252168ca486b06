using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The deck next to the hand. It shows when the next cards are drawn and how many.</summary>
public partial class CardRendererNext : BaseCardRenderer, ICheckedContent
{
    /// <summary>In a replay the deck keeps the layout of its template.</summary>
    [Authored] private bool isReplay;

    [Authored(Required = true)] private NGroup uiHolder;
    [Authored(Required = true)] private NComponent fillSprite;
    [Authored(Required = true)] private NLocalizedLabel message;
    [Authored(Required = true)] private NComponent nextCardAmountLabel;
    [Authored(Required = true)] private CardRendererImage image;

    private bool customEnterAnimation;
    private int previousNextAmount;

    private static CardInHandList? Hand => BattleSpellcastingController.Instance?.CardInHandList;

    public void StartCustomData() => customEnterAnimation = true;

    public void StopCustomData()
    {
        customEnterAnimation = false;
        UpdateData();
    }

    public void UpdateData()
    {
        if (!customEnterAnimation)
            UpdatePanel();
    }

    protected override void EngineUpdate() => UpdatePanel();

    private void UpdatePanel()
    {
        if (isReplay || BattleMaster.Instance.UserPlayer is not { } user)
            return;
        fillSprite.Image!.fillAmount = 1f - (float)user.ManaCapIncreaseProgress;
        if (user.NextCardAmount != previousNextAmount)
        {
            previousNextAmount = user.NextCardAmount;
            nextCardAmountLabel.Label!.Text = previousNextAmount.ToStringLookup() + "x";
        }
        message.KeyTemplate = Hand is { HandIsFull: true } ? "battle_ui_deck_full_hand" : "battle_ui_deck_next";
        image.NullTextureName = CardResources.CardBack;
    }
}
