/*
 * Turns a label's processed text into vertices. OnFill makes sure that the text is processed, lets
 * the font print it at the unscaled font size, and then applies the scales that the processing
 * chose to the new vertices and to the components in the gaps. The effect comes last, because it
 * copies vertices that must already be in place. The vertex lists are indexed in parallel, and
 * entries from before the call are left alone.
 */
namespace Gloamcraft.Framework;

/// <summary>Prints the processed text with its effect, and places components in its gaps.</summary>
public partial class UILabel
{
    /// <summary>The distance from the top of the label to its text.</summary>
    public float TextVerticalOffset
    {
        // The pivot decides how much of the free height lies above the text: a height of 40, a
        // text height of 24 and a pivot offset of 0.5 give 8. At least one line counts as used,
        // even if the text is empty. This doesn't process the text, so mSize must be up to date.
        get
        {
            var free = mHeight - MathF.Max(mSize.y, FontSizeInActualPixles * verticalScale);
            return free * (1f - pivotOffset.y);
        }
    }

    public override void OnFill(
        BetterList<Vector3> verts, BetterList<Vector2> uvs, BetterList<Color32> cols, BetterList<Vector2> uvs2,
        BetterList<Vector2> uvs3)
    {
        if (!uiFont.Alive())
            return;
        var color = uiFont.premultipliedAlpha ? VelkTools.ApplyPMA(mColor) : mColor;
        ProcessTextImmediately();
        var start = verts.size;
        var size = FontSizeInActualPixles;
        if (usesPlaceholders)
        {
            // A gap that isn't printed this time must not keep the values of the last fill, or its
            // content would stay visible.
            foreach (var placeholder in placeholders)
            {
                placeholder.X = 0f;
                placeholder.Y = 0f;
                placeholder.ContentVisible = false;
            }
        }
        // Printing is unscaled, so the width is divided by the scale that MoveIntoPlace applies
        // later. A label with a width of 100 and a scale of 0.5 is aligned within 200.
        uiFont.Print(
            mProcessedText, size, fontStyle, color, ColorOver, verts, uvs, cols, uvs2, mEncoding, FindAlignment(),
            (int)MathF.Round(mWidth / horizontalScale), IsPremultipliedAlpha, Placeholders,
            HorizontalSpacing(mProcessedText, size),
            VerticalSpacing(size));

        var offset = TextVerticalOffset;
        if (usesPlaceholders)
            PlaceContents(offset);
        MoveIntoPlace(verts, start, -offset - size * verticalScale * FontSettings.Instance.RelativeBaselineOffset);
        AddEffect(verts, uvs, cols, uvs2, start);
    }

    /// <summary>
    /// With a left pivot, a right-to-left language only moves the text to the right if it has
    /// several lines. This reads the processed text, so it must run after the processing.
    /// </summary>
    private UIFont.Alignment FindAlignment() => mPivot switch
    {
        Pivot.Top or Pivot.Center or Pivot.Bottom => UIFont.Alignment.Center,
        Pivot.TopRight or Pivot.Right or Pivot.BottomRight => UIFont.Alignment.Right,
        _ => LanguageUtil.IsRightToLeftLanguageActive && mMaxLineCount != 1 && mProcessedText.Contains('\n')
            ? UIFont.Alignment.Right
            : UIFont.Alignment.Left,
    };

    private void MoveIntoPlace(BetterList<Vector3> verts, int start, float baseline)
    {
        for (var i = start; i < verts.size; i++)
        {
            ref var vertex = ref verts.buffer![i];
            vertex.x *= horizontalScale;
            vertex.y = baseline + vertex.y * verticalScale;
        }
    }

    /// <summary>A shadow is one copy behind the text, and an outline is four.</summary>
    private void AddEffect(
        BetterList<Vector3> verts, BetterList<Vector2> uvs, BetterList<Color32> cols, BetterList<Vector2> uvs2, int start)
    {
        if (mEffectStyle == Effect.None)
            return;
        var x = mEffectDistance.x;
        var y = mEffectDistance.y;
        var end = verts.size;
        // Each call turns the current range into an effect and continues with its unmoved copies.
        // Thus 4 vertices become 8 with a shadow and 20 with an outline, and the last 4 are the
        // text itself.
        ApplyShadow(verts, uvs, cols, uvs2, ref start, ref end, x, -y);
        if (mEffectStyle != Effect.Outline)
            return;
        ApplyShadow(verts, uvs, cols, uvs2, ref start, ref end, -x, y);
        ApplyShadow(verts, uvs, cols, uvs2, ref start, ref end, x, y);
        ApplyShadow(verts, uvs, cols, uvs2, ref start, ref end, -x, -y);
    }

    /// <summary>
    /// Changes the existing vertices to the effect, and adds copies of them for the text in front. The range then refers to the
    /// copies.
    /// </summary>
    private void ApplyShadow(
        BetterList<Vector3> verts, BetterList<Vector2> uvs, BetterList<Color32> cols, BetterList<Vector2> uvs2,
        ref int start, ref int end, float x, float y)
    {
        // The label's alpha fades the effect together with the text. It must be included before
        // the colour is premultiplied, because that step depends on the final alpha.
        var color = mEffectColor.WithAlpha(mEffectColor.a * Alpha);
        Color32 effect = uiFont!.premultipliedAlpha ? VelkTools.ApplyPMA(color) : color;
        var hasColorOver = GuiSettings.Instance.ColorOverEnabled;
        var over = ColorOver.PackToVector2();
        for (var i = start; i < end; i++)
        {
            // The copy is made before the vertex is moved and coloured, so it keeps the look of
            // the text. The buffers are looked up again after adding, in case the list has
            // replaced its array.
            verts.Add(verts.buffer![i]);
            uvs.Add(uvs.buffer![i]);
            cols.Add(cols.buffer![i]);
            verts.buffer![i] += new Vector3(x, y);
            cols.buffer![i] = effect;
            if (!hasColorOver)
                continue;
            uvs2.Add(uvs2.buffer![i]);
            uvs2.buffer![i] = over;
        }
        start = end;
        end = verts.size;
    }

    private void PlaceContents(float offset)
    {
        // Converts the positions in place, so this may run only once after each printing. Y counts
        // downwards but the label's local position counts upwards, so it is subtracted.
        var place = Transform.LocalPosition;
        foreach (var placeholder in placeholders)
        {
            placeholder.X = placeholder.X * horizontalScale + place.x;
            placeholder.Y = offset + (placeholder.Y * verticalScale - place.y);
        }
        RepositionPlaceholderContents();
    }

    private void RepositionPlaceholderContents()
    {
        foreach (var placeholder in placeholders)
        {
            if (!placeholder.Content.Alive())
                continue;
            var content = placeholder.Content;
            // The content becomes a sibling of the label, which is why the label's own position
            // was added to X and Y. It is excluded from the layout so that the parent doesn't
            // arrange it.
            content.IncludeInLayout = false;
            content.Parent = MyComponent.Parent;
            content.Resize(horizontalScale * placeholder.Width, verticalScale * placeholder.Height);
            content.MoveTo(placeholder.X, placeholder.Y);
            if (isVisible)
                content.VisibleAndEnabled = placeholder.ContentVisible;
        }
    }
}
