using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// The selected card is drawn in front of its neighbours and shows its info button.
public partial class EditDeckCardRenderer
{
    public const float SelectedCardScale = 1.25f;
    private const int SelectedDepth = 150, RankDepth = 189, BadgeDepth = 190;

    [Authored(Required = true)] private CardRendererInfoButton infoButtonTemplate;

    /// <summary>
    /// The vertical position of the point from which the card grows, in the deck and in the collection. It is below the card,
    /// so the card also moves up.
    /// </summary>
    [Authored] private float selectedVerticalOffsetTop = 1.4f, selectedVerticalOffsetBottom = 1.1f;

    /// <summary>Null before the card is first selected.</summary>
    public CardRendererInfoButton? InfoButton { get; private set; }

    /// <summary>A click on a second card in the same list ends the selection without selecting the new card.</summary>
    public override bool Selectable => base.Selectable && (List == null || SelectedCard?.List != List);

    public override float GlobalAlpha
    {
        get => Selected ? 1f : base.GlobalAlpha;
        set => base.GlobalAlpha = value;
    }

    private float LiftPivot => IsDeckList ? selectedVerticalOffsetTop : selectedVerticalOffsetBottom;
    private string ButtonSound =>
        SpellDefinition is { HaveEnoughCards: true } ? "UI_EDITDECK_UPGRADE_BUTTON" : "UI_EDITDECK_INFO_BUTTON";

    /// <summary>For an empty slot, shows how to fill it.</summary>
    protected override void OnCardTap()
    {
        base.OnCardTap();
        if (IsDeckList && SpellDefinition == null)
            Toaster.ToastLocalized("edit_deck_tutorial_hint");
    }

    protected override void OnSelectionChanged()
    {
        base.OnSelectionChanged();
        AudioSystem.PostEvent(Selected ? PickupSound : ReleaseSound);
        cardUpgradeProgressRenderer.Alpha = Selected ? 0f : 1f;
        if (Selected)
            Lift();
        else
            PutBack();
        InfoButton?.VisibleEnabledAndIncludeInLayout = Selected;
        ForceResize();
    }

    private void Lift()
    {
        (InfoButton ??= CreateInfoButton()).UpdateData(SpellDefinition!);
        Alpha = 1f;
        GuiUtil.SetPanel(this, SelectedDepth);
        GuiUtil.SetPanel(rankRenderer, RankDepth);
        GuiUtil.SetPanel(manaGroup, BadgeDepth);
        GuiUtil.SetPanel(newCardIndicator, BadgeDepth);
        ScaleFromCenter(SelectedCardScale, 0.5f, LiftPivot);
        GuiSettingsZL.Add(this);
    }

    private void PutBack()
    {
        foreach (var lifted in (NGroup[])[this, rankRenderer, manaGroup, newCardIndicator])
            GuiUtil.RemovePanel(lifted);
        ScaleFromCenter(1f, 0.5f, LiftPivot);
        GuiSettingsZL.Remove(this);
    }

    private CardRendererInfoButton CreateInfoButton()
    {
        var button = (CardRendererInfoButton)GuiUtil.InstantiateNComponent(this, infoButtonTemplate)!;
        button.Data = Data;
        SafeSubscribe(button, MouseEvents.OnPress, OnInfoButtonPress);
        SafeSubscribe(button, MouseEvents.OnClick, OnInfoButton);
        return button;
    }

    private void OnInfoButtonPress(EventArgs args)
    {
        if (args is PressArgs { IsDown: true })
            AudioSystem.PostEvent(ButtonSound + "_PRESS");
    }

    private void OnInfoButton()
    {
        AudioSystem.PostEvent(ButtonSound + "_RELEASE");
        // This must come first, because the popup uses a picture of the current screen as its background.
        DeselectAll();
        if (CardModel.Instance.GetSpellDefintion(SpellType) is { } owned)
        {
            CardModel.Instance.MarkCardAsViewed(SpellType);
            CardInfoPopup.ShowUpgrade(owned, this);
        }
        else if (SpellDefinition is { IsTemporaryForLiveEvent: true } lent)
        {
            CardInfoPopup.ShowTemporaryCard(lent, this);
        }
        else
        {
            CardInfoPopup.ShowJustLooking(SpellTypeUtil.GetBaseSpellDefinition(SpellType), this);
        }
    }
}
