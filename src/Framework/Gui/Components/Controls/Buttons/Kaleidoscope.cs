/*
 * Lets the user choose a rectangle on the screen with four handles and clips a texture to it. A
 * drag changes one edge in ButtonController, which places the handles and dispatches
 * OnOffsetChanged. KaleidoscopeController then hands the edges to TextureController, which sets
 * the clipping. The edges are stored as fractions of the screen and become pixels only for placing
 * and clipping.
 */
namespace Gloamcraft.Framework;

/// <summary>The edges of a rectangle as fractions of the screen, measured from the top left corner.</summary>
public struct Offset(float top, float bottom, float left, float right)
{
    public float Top = top;
    public float Bottom = bottom;
    public float Left = left;
    public float Right = right;
}

public static class OffsetUtil
{
    /// <summary>Covers the whole screen.</summary>
    public static Offset DefaultOffsets => new(0f, 1f, 0f, 1f);

    /// <summary>
    /// The result is a fraction and not a number up to 100: 480 pixels on a screen 1920 wide give
    /// 0.25.
    /// </summary>
    public static float HorizontalToPercent(float pixels) => pixels / Screen.Width;

    public static float VerticalToPercent(float pixels) => pixels / Screen.Height;

    public static float HorizontalToPixels(float percent) => Screen.Width * percent;

    public static float VerticalToPixels(float percent) => Screen.Height * percent;
}

/// <summary>Four draggable handles that define a rectangle on the screen.</summary>
public class ButtonController : AddonEventDispatcher<NGroup>
{
    public static readonly EventType OnOffsetChanged = EventManager.CreateEventType();

    [Authored] private NGroup? topButton;
    [Authored] private NGroup? bottomButton;
    [Authored] private NGroup? leftButton;
    [Authored] private NGroup? rightButton;
    private Offset offset;
    /// <summary>
    /// The smallest distance between the left and right edges, as a fraction of the screen. It is
    /// the width of the left handle, measured in Init, as the vertical one is the height of the top
    /// handle.
    /// </summary>
    private float horizontalMinimumDistance;
    private float verticalMinimumDistance;

    public Offset Offset => offset;

    /// <summary>
    /// Has to run before the first drag, because until then all edges and minimum distances are
    /// zero. Calling it again resets the rectangle to the whole screen.
    /// </summary>
    public void Init()
    {
        offset = OffsetUtil.DefaultOffsets;
        horizontalMinimumDistance = OffsetUtil.HorizontalToPercent(leftButton!.Width);
        verticalMinimumDistance = OffsetUtil.VerticalToPercent(topButton!.Height);
        PlaceHandles();
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(topButton!, MouseEvents.OnDrag, OnTopDragged);
        SafeSubscribe(bottomButton!, MouseEvents.OnDrag, OnBottomDragged);
        SafeSubscribe(leftButton!, MouseEvents.OnDrag, OnLeftDragged);
        SafeSubscribe(rightButton!, MouseEvents.OnDrag, OnRightDragged);
    }

    private static Vector2 Pointer
    {
        get
        {
            var pointer = NInput.MousePosition;
            // The mouse position counts from the bottom and the offsets from the top, so y is
            // flipped: 270 on a screen 1080 high gives 0.75.
            return new Vector2(pointer.x / Screen.Width, (Screen.Height - pointer.y) / Screen.Height);
        }
    }

    private void OnTopDragged()
    {
        // The upper limit keeps the top edge above the bottom one: with the bottom at 0.5 and a
        // minimum distance of 0.1, a pointer at 0.7 gives 0.4.
        offset.Top = Scalar.Clamp(Pointer.y, 0f, offset.Bottom - verticalMinimumDistance);
        AnnounceOffset();
    }

    private void OnBottomDragged()
    {
        offset.Bottom = Scalar.Clamp(Pointer.y, offset.Top + verticalMinimumDistance, 1f);
        AnnounceOffset();
    }

    private void OnLeftDragged()
    {
        offset.Left = Scalar.Clamp(Pointer.x, 0f, offset.Right - horizontalMinimumDistance);
        AnnounceOffset();
    }

    private void OnRightDragged()
    {
        offset.Right = Scalar.Clamp(Pointer.x, offset.Left + horizontalMinimumDistance, 1f);
        AnnounceOffset();
    }

    private void AnnounceOffset()
    {
        // All handles are placed again, because moving one edge also shifts the middle of the two
        // adjoining ones. This comes before the event, so subscribers find the handles and Offset
        // in agreement.
        PlaceHandles();
        Dispatch(OnOffsetChanged);
    }

    private void PlaceHandles()
    {
        var middle = new Vector2(
            OffsetUtil.HorizontalToPixels((offset.Left + offset.Right) / 2f),
            OffsetUtil.VerticalToPixels((offset.Top + offset.Bottom) / 2f));
        // Half the height is subtracted to centre the handle on the edge: an edge at 200 pixels
        // and a handle 40 high give 180.
        topButton!.MoveTo(middle.x, OffsetUtil.VerticalToPixels(offset.Top) - topButton.Height / 2f);
        bottomButton!.MoveTo(middle.x, OffsetUtil.VerticalToPixels(offset.Bottom) - bottomButton.Height / 2f);
        leftButton!.MoveTo(OffsetUtil.HorizontalToPixels(offset.Left) - leftButton.Width / 2f, middle.y);
        rightButton!.MoveTo(OffsetUtil.HorizontalToPixels(offset.Right) - rightButton.Width / 2f, middle.y);
    }
}

/// <summary>Shows a rectangular part of a texture.</summary>
public class TextureController : Addon<NGroup>
{
    [Authored] private UITexture? uiTexture;

    public void SetTexture(Texture? texture) => uiTexture!.mainTexture = texture;

    /// <summary>
    /// The vector holds the centre and then the size, in pixels. The centre's y is negative because
    /// it lies below the top edge. On a screen 1920 wide, left 0.25 and right 0.75 give a centre x
    /// of 960 and a width of 960.
    /// </summary>
    public void UpdateClipping(float top, float bottom, float left, float right) =>
        MyComponent.PanelAddon!.ClippingSize = new Vector4(
            (left + right) / 2f * Screen.Width, -(top + bottom) / 2f * Screen.Height,
            (right - left) * Screen.Width, (bottom - top) * Screen.Height);
}

/// <summary>Shows the part of a texture that the handles define.</summary>
public class KaleidoscopeController : Addon<NRoot>
{
    [Authored] private ButtonController? buttonController;
    [Authored] private TextureController? textureController;

    /// <summary>
    /// Set in EngineAwake and null again after EngineDestroy, so callers have to check it.
    /// </summary>
    public static KaleidoscopeController? Instance { get; private set; }

    public void SetTexture(Texture? texture) => textureController!.SetTexture(texture);

    protected override void EngineAwake()
    {
        base.EngineAwake();
        Instance = this;
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(buttonController!, ButtonController.OnOffsetChanged, UpdateClipping);
        buttonController!.Init();
        // Init doesn't dispatch OnOffsetChanged, so the first clipping has to be set directly.
        UpdateClipping();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Instance = null;
    }

    private void UpdateClipping()
    {
        var offset = buttonController!.Offset;
        textureController!.UpdateClipping(offset.Top, offset.Bottom, offset.Left, offset.Right);
    }
}
