/*
 * Copies the data of one card into the widgets that a template provides. DataChanged calls
 * UpdateRenderer, which runs one update step per group of widgets; a change of ManaCostVisible
 * runs the same steps. Most steps skip missing widgets, but the level and mana steps use their
 * label as a switch and then need the rest of the group. The methods for disabled, enabled and not
 * found cards change the look without touching the data.
 */
namespace Gloamcraft.Client;

/// <summary>The front of a card with its picture, frame, texts, mana cost and level. A template can omit any of them.</summary>
public class CardRenderer : BaseCardRenderer
{
    /// <summary>
    /// A plain field, so a change shows only after the next UpdateSpellLevel.
    /// </summary>
    [Authored] public bool HideLevelGroup;

    [Authored] private CardSprite? cardSprite;
    [Authored] private NComponent? cardImage;
    [Authored] private NComponent? framesAndDescriptionGroup;
    [Authored] private NComponent? frameRarity;
    [Authored] private NGroup? manaGroup;
    [Authored] private NLabel? manaCostLabel;
    [Authored] private NLabel? descriptionLabel;
    [Authored] private NLabel? buffLabel;
    [Authored] private NGroup? levelGroup;
    [Authored] private NComponent? levelBG;
    [Authored] private NLabel? levelLabel;
    [Authored] private bool manaCostVisible = true;
    [Authored] private NLabel? rarityLabel;
    [Authored] private NComponent? raritySprite;
    [Authored] private Dimension manaGroupWidth;
    [Authored] private Dimension manaGroupHeight;
    [Authored] private bool ignoreCardTapAudio;

    public CardSprite? CardSprite => cardSprite;
    public NComponent? CardIcon => cardImage;
    public NComponent? FramesAndDescriptionGroup => framesAndDescriptionGroup;
    public NComponent? Frame => frameRarity;
    public NGroup? ManaGroup => manaGroup;
    public NLabel? ManaCostLabel => manaCostLabel;
    public NLabel? CardDescriptionLabel => descriptionLabel;
    public NLabel? BuffLabel => buffLabel;
    public NGroup? LevelGroup => levelGroup;
    public NLabel? LevelLabel => levelLabel;
    public NComponent? RaritySprite => raritySprite;

    public bool ManaCostVisible
    {
        get => manaCostVisible;
        set
        {
            if (value == manaCostVisible)
                return;
            manaCostVisible = value;
            UpdateRenderer();
        }
    }

    /// <summary>Setting this also moves the badge to the left by half of the value.</summary>
    public Dimension ManaGroupWidth
    {
        get => manaGroupWidth;
        set
        {
            manaGroupWidth = value;
            manaGroup?.Width = value;
            // The move is relative to the current position: a width of 40 shifts the badge by 20,
            // and assigning 40 again shifts it by another 20.
            manaGroup?.MoveBy(-value.ActualValue / 2f, 0f);
        }
    }

    public Dimension ManaGroupHeight
    {
        get => manaGroupHeight;
        set
        {
            manaGroupHeight = value;
            manaGroup?.Height = value;
            manaGroup?.MoveBy(0f, -value.ActualValue / 2f);
        }
    }

    public virtual void SetDisabled() => cardImage?.GreyOutPicture(true);

    public virtual void SetEnabled()
    {
        // SetDisabled does not hide this group; it is shown here in case something else has hidden
        // it.
        framesAndDescriptionGroup?.VisibleAndEnabled = true;
        cardImage?.GreyOutPicture(false);
    }

    /// <summary>
    /// Call this after the data is set, because a later UpdateRenderer decides the visibility of
    /// both groups again and can bring them back.
    /// </summary>
    public virtual void SetNotFound()
    {
        levelGroup?.Visible = false;
        manaGroup?.Visible = false;
    }

    public virtual void UpdateRenderer()
    {
        UpdateFrame();
        UpdateLocalization();
        UpdateTexture();
        UpdateManaCost();
        UpdateSpellLevel();
        UpdateRarity();
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        UpdateRenderer();
    }

    protected override void OnCardTap()
    {
        base.OnCardTap();
        if (!ignoreCardTapAudio)
            AudioSystem.PostEvent("UI_BATTLEDECK_CARD_TAP");
    }

    protected virtual void UpdateFrame()
    {
        // Without settings the frame keeps its last sprite, whereas UpdateLocalization clears the
        // title and description.
        if (Settings != null)
            frameRarity?.Sprite!.SpriteName = FrameSpriteName;
    }

    protected virtual void UpdateLocalization()
    {
        descriptionLabel?.Label!.Text = Settings?.Description ?? "";
        MainLabel?.Label!.Text = Settings?.Title ?? "";
        buffLabel?.Label!.Text = BuffDescription;
    }

    protected virtual void UpdateTexture()
    {
        // Without a sprite name the image keeps its last texture, but the card sprite below
        // receives the null.
        if (SpriteName is { } name)
            cardImage?.Texture!.mainTexture = CardResources.SpellTexture(name);
        cardSprite?.SpriteName = SpriteName;
    }

    protected virtual void UpdateSpellLevel()
    {
        // A template that has a level label must also have levelGroup and levelBG, since both are
        // used without a null check.
        if (levelLabel == null)
            return;
        // Set before the return below, so that the group also disappears when the card is removed.
        levelGroup!.VisibleAndEnabled = SpellDefinition != null && !HideLevelGroup;
        if (SpellDefinition is not { } card)
            return;
        levelBG!.Sprite!.SpriteName = CardResources.Rarities.GetThumbnailLevelBackground(card.Rarity);
        levelLabel.Label!.Text = NLocalization.Get("card_level_label", [card.DisplayedLevel.ToStringLookup()]);
    }

    protected virtual void UpdateRarity()
    {
        if (Settings is { Rarity: var rarity })
        {
            // Values below Common have no text. For others the key is built from the enum name, so
            // Epic gives "epic_rarity_description"; renaming a member breaks the lookup.
            rarityLabel?.Label!.Text = rarity < CardRarity.Common
                ? ""
                : NLocalization.Get($"{rarity.LowerName()}_rarity_description");
        }
    }

    private void UpdateManaCost()
    {
        if (manaCostLabel == null)
            return;
        // The group is hidden without a card, so the old cost left in the label does not show.
        manaGroup!.Visible = Card != null && manaCostVisible;
        if (Card != null)
            manaCostLabel.Label!.Text = Card.ManaCost.ToStringLookup();
    }
}
