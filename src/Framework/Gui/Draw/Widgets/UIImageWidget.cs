/*
 * Holds the settings and the sprite state that the filling methods of this class work from. A
 * subclass supplies the sprite data through GetSpriteData and can override the scales. mSprite,
 * mInnerUV and mOuterUV have to be up to date before a fill starts, because the fills read them
 * without calculating them. The property setters pass their fields to Change by reference.
 */
namespace Gloamcraft.Framework;

/// <summary>Draws a rectangle of a texture. It can be sliced, tiled, mirrored or drawn only in part.</summary>
public abstract partial class UIImageWidget : UIWidget
{
    public enum Type
    {
        Simple = 0,
        Sliced = 1,
        Tiled = 2,
        Filled = 3,
        Symmetrical = 4,
    }

    /// <summary>
    /// The axis that isn't repeated is stretched to a single tile.
    /// </summary>
    public enum TiledType
    {
        Grid = 0,
        Horizontal = 1,
        Vertical = 2,
    }

    /// <summary>
    /// Applies to sliced sprites whose borders need more room than the widget has: draw at the
    /// needed size, draw nothing, or squeeze the borders until they fit.
    /// </summary>
    public enum FillStrategyIfTooSmall
    {
        LeaveLarger = 0,
        Hide = 1,
        Shrink = 2,
    }

    public enum AspectRatioConstraints
    {
        NoConstraint = 0,
        AspectFill = 1,
        AspectFit = 2,
        KeepImageSize = 3,
    }

    /// <summary>
    /// The radial values turn around the bottom left corner, the bottom centre and the centre,
    /// using one, two and four quads.
    /// </summary>
    public enum FillDirection
    {
        Horizontal = 0,
        Vertical = 1,
        Radial90 = 2,
        Radial180 = 3,
        Radial360 = 4,
    }

    [Authored] private AspectRatioConstraints aspectRatioConstraint;
    [Authored] private bool flipHorizontal;
    [Authored] private bool flipVertical;
    [Authored] private bool mFillCenter = true;
    [Authored] private Type mType;
    [Authored] private FillStrategyIfTooSmall mFillStrategyIfTooSmall;
    [Authored] private FillDirection mFillDirection = FillDirection.Radial360;
    [Authored] private float mFillAmount = 1f;
    [Authored] private bool mInvert;
    [Authored] private TiledType mTiledType;
    [Authored] private bool expandSprite = true;

    /// <summary>Whether the area inside the sprite's borders is empty and therefore not drawn.</summary>
    [Authored] private bool isHollow;

    private protected UISpriteData? mSprite;
    private protected Rect mInnerUV;
    private protected Rect mOuterUV;

    public AspectRatioConstraints AspectRatioConstraint
    {
        get => aspectRatioConstraint;
        set => Change(ref aspectRatioConstraint, value);
    }
    public bool FlipHorizontal { get => flipHorizontal; set => Change(ref flipHorizontal, value); }
    public bool FlipVertical { get => flipVertical; set => Change(ref flipVertical, value); }
    public bool IsHollow { get => isHollow; set => Change(ref isHollow, value); }
    public bool fillCenter { get => mFillCenter; set => Change(ref mFillCenter, value); }
    public virtual Type SpriteType { get => mType; set => Change(ref mType, value); }
    public FillStrategyIfTooSmall fillStrategyIfTooSmall
    {
        get => mFillStrategyIfTooSmall;
        set => Change(ref mFillStrategyIfTooSmall, value);
    }
    public FillDirection fillDirection { get => mFillDirection; set => Change(ref mFillDirection, value); }
    /// <summary>
    /// Clamped here, so 1.3 is stored as 1.
    /// </summary>
    public float fillAmount { get => mFillAmount; set => Change(ref mFillAmount, Scalar.Clamp01(value)); }
    public bool Invert { get => mInvert; set => Change(ref mInvert, value); }
    public virtual TiledType TiledSpriteType { get => mTiledType; set => Change(ref mTiledType, value); }

    /// <summary>Whether the sprite's margins are drawn outside the widget's rectangle.</summary>
    public bool ExpandSprite { get => expandSprite; set => Change(ref expandSprite, value); }

    /// <summary>
    /// A screen height of 1200 gives 1.5. Borders and tile sizes are multiplied by this and by
    /// PixelScale.
    /// </summary>
    public virtual float ResolutionScale => DisplayChangeMonitor.ScreenHeight / 800f;
    public virtual float PixelScale => 1f;
    public virtual bool UsePremultipliedAlpha => false;

    /// <summary>
    /// Can return null. Storing the result in mSprite isn't part of the contract: UISprite does it,
    /// UITexture only returns the data.
    /// </summary>
    public abstract UISpriteData? GetSpriteData();
}
