namespace Gloamcraft.Client;

/// <summary>The movements after all cards have been turned over: into the grid, and then to their destination.</summary>
public sealed partial class OrbOpeningCard
{
    private const float ShareOfGridCell = 0.9f, InfoFade = 0.2f, TurnsASecond = 7.5f;

    [Authored] private Dimension leftRightCardInfoFinalPadding = new(15), topCardInfoFinalPadding = new(-20);

    /// <summary>The card's scale before it moved into the grid.</summary>
    private Vector3? fullScale;

    public void PrepareForFinalLayout()
    {
        StopAllAnimations(skipCallback: false);
        newCardLabelGroup.VisibleAndIncludeInLayout = nameLabel.VisibleAndIncludeInLayout = false;
        nameAndCountGroup.Visible = cardInfo2D.Visible = false;
        CardAnimations.PrepareForFinalLayout();
        cardInfoGroup.ContentPaddingLeft = cardInfoGroup.ContentPaddingRight = leftRightCardInfoFinalPadding.ActualValue;
        cardInfoGroup.ContentPaddingTop = topCardInfoFinalPadding.ActualValue;
        cardInfoGroup.ContentPaddingBottom = 0;
    }

    /// <param name="center">In world coordinates.</param>
    /// <param name="size">The size of the card's cell in the grid.</param>
    public void MoveIntoGrid(Vector3 center, Vector2 size, bool showName, float duration, float delay)
    {
        PrepareForFinalLayout();
        Visible = true;
        Alpha = 1;
        var card = CardAnimations.ActiveCardTransform;
        var position = card.Position;
        var rotation = card.Rotation;
        var scale = card.LocalScale;
        fullScale ??= scale;
        var finalScale = fullScale.Value * (ShareOfGridCell * size.x / Width);
        AddAnimation01(
            t =>
            {
                card.Position = Vector3.Lerp(position, center, t);
                card.Rotation = Quaternion.Slerp(rotation, Quaternion.Look(Vector3.Back), t);
                card.LocalScale = Vector3.Lerp(scale, finalScale, t);
            },
            EasingFunctions.EaseInOutSine, duration, delay, callback: () => ShowInfoInGrid(size, showName));
    }

    /// <param name="rotationStrength">How far the card tilts during the flight.</param>
    public void FlyInto(Vector3 end, float rotationStrength, float duration, float delay, Action? callback)
    {
        CardAnimations.DestroyAnimator();
        Enabled = false;
        var card = CardAnimations.ActiveCardTransform;
        var start = card.Position;
        var scale = card.LocalScale;
        // This animation must not belong to the card, because the card's animations are stopped at its start.
        cardInfo2D.AddAnimation01(
            t =>
            {
                card.Position = Vector3.Lerp(start, end, t);
                card.LocalScale = scale * (1 - 0.75f * t);
                var trail = Vector3.Lerp(start, end, t - Clock.FrameTime) - card.Position;
                var leaning = Quaternion.Look(Vector3.Back - trail * rotationStrength);
                card.Rotation = Quaternion.Slerp(card.Rotation, leaning, TurnsASecond * Clock.FrameTime);
                Alpha = MathF.Min(1, 2 * (1 - t));
            },
            EasingFunctions.EaseInOutSine, duration, delay, callback: callback, onStart: ShowCardOnly);
    }

    private void ShowInfoInGrid(Vector2 size, bool showName)
    {
        nameLabel.VisibleAndIncludeInLayout = showName;
        cardInfoGroup.Resize(size.x, size.y);
        nameAndCountGroup.Visible = cardInfo2D.Visible = true;
        SetInfoAlpha(0);
        AddAnimation01(SetInfoAlpha, InfoFade);
    }
}
