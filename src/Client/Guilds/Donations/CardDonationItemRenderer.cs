namespace Gloamcraft.Client;

/// <summary>A card that can be requested. The selected one has a frame and glows.</summary>
public sealed class CardDonationItemRenderer : PlayerCardRenderer, ICheckedContent
{
    private const string GlowOn = "FadeInFast", GlowOff = "FadeOut";

    [Authored(Required = true)] private NComponent selectedFrame;
    [Authored(Required = true)] private StateMachine vfxAnimator;

    private bool isVfxActive;

    public void Check(Action<string> report) => vfxAnimator.ExpectParameters(report, GlowOn, GlowOff);

    public override void Select()
    {
        base.Select();
        ShowChosen(true);
    }

    public override void Deselect()
    {
        base.Deselect();
        ShowChosen(false);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        ShowChosen(IsSelected);
        if (SpellDefinition is { } card)
            MainLabel!.Label!.Text = GuildTexts.Share(card.Count, card.NextBigUpgrade.Cards);
    }

    private void ShowChosen(bool isChosen)
    {
        selectedFrame.Visible = isChosen;
        if (isVfxActive == isChosen)
            return;
        isVfxActive = isChosen;
        vfxAnimator.Switch(isChosen, GlowOn, GlowOff);
    }
}
