/*
 * Builds the quads of a partly filled sprite. FilledFill trims the position and texture rectangles
 * alike for the straight directions and emits one quad, while a radial direction is split into
 * one, two or four parts that CutPart prepares in turn. Xy and Uv hold the corners of the current
 * quad, so Emit has to run before the next part overwrites them. Both arrays are static and shared
 * by all widgets, so two widgets can't be filled at the same time. mSprite and mOuterUV must be
 * set beforehand.
 */
namespace Gloamcraft.Framework;

/// <summary>Draws a part of the sprite, either from one side or around a corner or the centre.</summary>
public abstract partial class UIImageWidget
{
    private const float SmallestAmount = 0.001f;
    private const float QuarterTurn = 1.5707964f;

    /// <summary>
    /// The corner order is bottom left, top left, top right, bottom right. The index arithmetic in
    /// CutPart and RadialCut relies on it.
    /// </summary>
    private static readonly Vector2[] Xy = new Vector2[4];
    private static readonly Vector2[] Uv = new Vector2[4];

    private void FilledFill(BetterList<Vector3> verts, BetterList<Vector2> uvs)
    {
        if (mFillAmount < SmallestAmount)
            return;
        var area = GetDrawingAreaWithAspectRatio(DrawingDimensions, mSprite!.width, mSprite.height);
        var texture = new Vector4(mOuterUV.XMin, mOuterUV.YMin, mOuterUV.XMax, mOuterUV.YMax);
        if (mFillDirection == FillDirection.Horizontal)
        {
            (area.x, area.z) = CutSide(area.x, area.z);
            (texture.x, texture.z) = CutSide(texture.x, texture.z);
        }
        else if (mFillDirection == FillDirection.Vertical)
        {
            (area.y, area.w) = CutSide(area.y, area.w);
            (texture.y, texture.w) = CutSide(texture.y, texture.w);
        }

        // A full radial image needs no cut, so it takes the single quad path like the straight
        // directions.
        var parts = mFillAmount >= 1f ? 0 : mFillDirection switch
        {
            FillDirection.Radial90 => 1,
            FillDirection.Radial180 => 2,
            FillDirection.Radial360 => 4,
            _ => 0,
        };
        if (parts == 0)
        {
            SetCorners(area, texture, 0f, 0f, 1f, 1f);
            Emit(verts, uvs);
        }

        for (var part = 0; part < parts; part++)
        {
            if (CutPart(parts, part, area, texture))
                Emit(verts, uvs);
        }
    }

    /// <summary>
    /// With 10 to 30 and an amount of 0.25 this gives 10 to 15, or 25 to 30 when inverted.
    /// </summary>
    private (float, float) CutSide(float from, float to) =>
        mInvert ? (to - (to - from) * mFillAmount, to) : (from, from + (to - from) * mFillAmount);

    /// <summary>
    /// Prepares the whole image, or one of its halves or quarters, clockwise from the bottom left. Returns false when nothing of
    /// it is visible.
    /// </summary>
    private bool CutPart(int parts, int part, Vector4 area, Vector4 texture)
    {
        if (parts == 1)
        {
            SetCorners(area, texture, 0f, 0f, 1f, 1f);
            return RadialCut(mFillAmount, mInvert, 0);
        }

        if (parts == 2)
        {
            SetCorners(area, texture, part * 0.5f, 0f, part * 0.5f + 0.5f, 1f);
            // Both halves turn around the bottom centre, which is corner 3 of the left half and
            // corner 0 of the right one. An amount of 0.75 fills the left half completely and the
            // right one to 0.5. The flag is negated because this sweep runs clockwise, unlike the
            // other two radial ones.
            return RadialCut(
                Scalar.Clamp01(mFillAmount * 2f - (mInvert ? 1 - part : part)), !mInvert, VelkMath.RepeatIndex(part + 3, 4));
        }

        var left = part < 2 ? 0f : 0.5f;
        var bottom = part is 0 or 3 ? 0f : 0.5f;
        SetCorners(area, texture, left, bottom, left + 0.5f, bottom + 0.5f);
        var corner = VelkMath.RepeatIndex(part + 2, 4);
        // The corner is the one at the image's centre. At 0.6 the product is 2.4, so the top left
        // quarter (corner 3) and the bottom left (2) are full, the bottom right (1) gets 0.4 and
        // the top right (0) nothing.
        return RadialCut(Scalar.Clamp01(mFillAmount * 4f - (mInvert ? corner : 3 - corner)), mInvert, corner);
    }

    private static void SetCorners(Vector4 area, Vector4 texture, float left, float bottom, float right, float top)
    {
        SetCorners(Xy, area, left, bottom, right, top);
        SetCorners(Uv, texture, left, bottom, right, top);
    }

    private static void SetCorners(Vector2[] corners, Vector4 area, float left, float bottom, float right, float top)
    {
        var x0 = Scalar.Lerp(area.x, area.z, left);
        var x1 = Scalar.Lerp(area.x, area.z, right);
        var y0 = Scalar.Lerp(area.y, area.w, bottom);
        var y1 = Scalar.Lerp(area.y, area.w, top);
        corners[0] = new Vector2(x0, y0);
        corners[1] = new Vector2(x0, y1);
        corners[2] = new Vector2(x1, y1);
        corners[3] = new Vector2(x1, y0);
    }

    private static void Emit(BetterList<Vector3> verts, BetterList<Vector2> uvs)
    {
        for (var i = 0; i < 4; i++)
        {
            verts.Add(Xy[i]);
            uvs.Add(Uv[i]);
        }
    }

    private static bool RadialCut(float fill, bool invert, int corner)
    {
        if (fill < SmallestAmount)
            return false;
        // Without flip the visible wedge lies along the horizontal edge at the corner, with flip
        // along the vertical one. Odd corners swap the two so that the sweep keeps its direction
        // from part to part.
        var flip = invert ^ ((corner & 1) == 1);
        if (fill > 0.999f && !flip)
            return true;
        var angle = (flip ? 1f - Scalar.Clamp01(fill) : Scalar.Clamp01(fill)) * QuarterTurn;
        var cos = MathF.Cos(angle);
        var sin = MathF.Sin(angle);
        RadialCut(Xy, cos, sin, flip, corner);
        RadialCut(Uv, cos, sin, flip, corner);
        return true;
    }

    /// <summary>Moves the corners of a quad so that it ends at a line from one corner with the given angle.</summary>
    private static void RadialCut(Vector2[] p, float cos, float sin, bool flip, int corner)
    {
        var i1 = VelkMath.RepeatIndex(corner + 1, 4);
        var i2 = VelkMath.RepeatIndex(corner + 2, 4);
        var i3 = VelkMath.RepeatIndex(corner + 3, 4);
        // The line is cut against a unit square, so its angle is stretched with the area and fits
        // positions and texture alike. For corner 0 without flip, a fill of 1/3 means 30 degrees
        // and ts = 0.577: both top corners end at the right side at 0.577 of the height, which
        // leaves a triangle.
        var ts = sin / cos;
        var tc = cos / sin;
        if ((corner & 1) == 1)
        {
            if (cos < sin)
            {
                if (flip)
                    p[i1].x = p[i2].x = Scalar.Lerp(p[corner].x, p[i2].x, tc);
                ts = 1f;
            }
            else
            {
                tc = 1f;
                if (cos > sin && !flip)
                    p[i2].y = p[i3].y = Scalar.Lerp(p[corner].y, p[i2].y, ts);
                if (cos == sin)
                    ts = 1f;
            }

            if (flip)
                p[i1].y = Scalar.Lerp(p[corner].y, p[i2].y, ts);
            else
                p[i3].x = Scalar.Lerp(p[corner].x, p[i2].x, tc);
            return;
        }

        if (cos > sin)
        {
            if (!flip)
                p[i1].y = p[i2].y = Scalar.Lerp(p[corner].y, p[i2].y, ts);
            tc = 1f;
        }
        else
        {
            ts = 1f;
            if (cos < sin && flip)
                p[i2].x = p[i3].x = Scalar.Lerp(p[corner].x, p[i2].x, tc);
            if (cos == sin)
                tc = 1f;
        }

        if (flip)
            p[i3].y = Scalar.Lerp(p[corner].y, p[i2].y, ts);
        else
            p[i1].x = Scalar.Lerp(p[corner].x, p[i2].x, tc);
    }
}
