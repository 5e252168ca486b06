/*
 * Picks the sprite for a shadow from its shape and edge. CreateContent makes the sliced sprite
 * first and then names it; after that, a changed ShadowPosition or Shape looks the name up again
 * in SpriteNames.
 */
namespace Gloamcraft.Framework;

/// <summary>The soft shadow along one edge of a scrollable viewport.</summary>
public class NDraggableContentHolderShadowOverlay : NComponent
{
    public enum PositionType
    {
        Left = 0,
        Top = 1,
        Right = 2,
        Bottom = 3,
    }

    public enum ImageType
    {
        Rectangular = 0,
        Rounded = 1,
    }

    /// <summary>
    /// Indexed by shape, then by position, so the order must match the numbers of both enums:
    /// Rounded (1) and Right (2) give "shadow-cornerRadius-right".
    /// </summary>
    private static readonly string[][] SpriteNames =
    [
        [
            "draggable-panel-shadow-left", "draggable-panel-shadow-top", "draggable-panel-shadow-right",
            "draggable-panel-shadow-bottom",
        ],
        ["shadow-cornerRadius-left", "shadow-cornerRadius-top", "shadow-cornerRadius-right", "shadow-cornerRadius-bottom"],
    ];

    [Authored] private PositionType position;
    [Authored] private ImageType shape;

    public PositionType ShadowPosition
    {
        get => position;
        set
        {
            if (value == position)
                return;
            position = value;
            UpdateSpriteName();
        }
    }

    public ImageType Shape
    {
        get => shape;
        set
        {
            if (value == shape)
                return;
            shape = value;
            UpdateSpriteName();
        }
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        SetWidget<UISprite>()!.SpriteType = UIImageWidget.Type.Sliced;
        UpdateSpriteName();
    }

    private void UpdateSpriteName()
    {
        // Without a sprite the values are only stored; CreateContent applies them once it has made
        // one.
        if (Sprite is { } sprite)
            sprite.SpriteName = SpriteNames[(int)shape][(int)position];
    }
}
