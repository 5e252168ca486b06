namespace Gloamcraft.Client;

/// <summary>The picture of a card. It is a separate texture, or in a battle a sprite of the card atlas.</summary>
public class CardRendererImage : BaseCardRenderer
{
    [Authored] public Color32 HighlightColor;
    [Authored] public float HighlighAnimationDuration = 0.2f;

    [Authored] private string nullTextureName = CardResources.LockedCard;

    private string? lastSpriteName;
    private NAnimation? highlightAnimation;

    /// <summary>The picture to show when there is no card.</summary>
    public string NullTextureName
    {
        get => nullTextureName;
        set
        {
            nullTextureName = value;
            Redraw();
        }
    }

    public void SetDisabled() => this.GreyOutPicture(true);

    public void SetEnabled() => this.GreyOutPicture(false);

    public void SetHighlighted(bool on)
    {
        NAnimator.StopAndClearAnimation(ref highlightAnimation, skipCallback: true);
        Color from = Widget!.ColorOver, to = HighlightColor;
        highlightAnimation = AddAnimation(
            color => Widget.ColorOver = color, EasingFunctions.Linear, from, on ? to : to.WithAlpha(0f),
            HighlighAnimationDuration);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        Redraw();
    }

    private void Redraw()
    {
        var name = SpriteName ?? nullTextureName;
        if (name == lastSpriteName)
            return;
        lastSpriteName = name;
        (Widget as CardSprite)?.SpriteName = name;
        Texture?.mainTexture = CardResources.SpellTexture(name);
    }
}
