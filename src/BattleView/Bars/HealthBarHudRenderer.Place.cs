using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

// Finds a position for the bar where it covers no other unit and no other bar. If there is none, the bar is hidden, and only
// the marker under the unit shows its health.
public partial class HealthBarHudRenderer
{
    private const float AboveHead = 0.4f;

    /// <summary>
    /// In scaled pixels: the width of the badge before the bar, and half the heights of the bar with a level badge and with a
    /// count badge.
    /// </summary>
    private const float LevelWidth = 26, HalfLevelHeight = 9, HalfGroupHeight = 18;

    /// <summary>
    /// The possible positions of a single unit's bar, in the order in which they are tried. Each is an offset backwards from
    /// the enemy and an offset down from the top of the unit.
    /// </summary>
    private static readonly (float Back, float Height)[] SpotsAtHead = [(0, 0), (0.7f, -0.62f), (0.7f, -0.2f)];

    /// <summary>
    /// The possible positions for the bar of a group, measured from the ground behind it. The bar of a group is always shown.
    /// </summary>
    private static readonly (float Back, float Height)[] SpotsBehind =
    [
        (0.42f, 0.75f), (0.42f, 0.3f), (0.42f, 1.2f), (0.6f, 0.75f), (0.6f, 0.2f), (0.6f, 1.2f), (0.5f, 1.7f), (0.8f, 0.7f),
        (0.8f, 1.5f), (1.1f, 0.5f), (0, 1.9f),
    ];

    /// <summary>The preferred size of the area without units around the badge of a group, relative to the badge.</summary>
    private const float FreeSpace = 1.5f;

    private int shownCount;
    private int spot;

    /// <summary>False for units of the first level, whose level is not displayed.</summary>
    private bool IsRaised => creepView?.Creep?.Level > 0;

    private bool PlaceAtHead(CreepView unit)
    {
        var badge = IsRaised ? Dimension.ScaledPixelsToReal(LevelWidth) : 0;
        var half = new Vector2((Width + badge) / 2, Dimension.ScaledPixelsToReal(HalfLevelHeight));
        if (FindRoom(SpotsAtHead, unit.Transform.Position, unit.Height + AboveHead, half, unit.InstanceId) is not { } place)
            return false;
        PivotUtil.MoveComponent(this, place + new Vector2(badge / 2, 0), Pivot.Top);
        return true;
    }

    private void PlaceBehind(Vector3 rear)
    {
        var half = new Vector2(Dimension.ScaledPixelsToReal(GroupWidth) / 2, Dimension.ScaledPixelsToReal(HalfGroupHeight));
        // Next to the body of another unit, the badge would seem to belong to it.
        var place = FindRoom(SpotsBehind, rear, 0, half, owner: 0, FreeSpace)
            ?? FindRoom(SpotsBehind, rear, 0, half, owner: 0)
            ?? On(SpotsBehind[0], rear, 0);
        PivotUtil.MoveComponent(this, place + new Vector2(0, half.y - Height), Pivot.Top);
    }

    /// <param name="owner">The id of the view that the bar may cover.</param>
    private Vector2? FindRoom(
        (float Back, float Height)[] spots, Vector3 feet, float height, Vector2 half, long owner, float distance = 1)
    {
        for (var tries = 0; tries < spots.Length; tries++)
        {
            // The previous position is tried first, so that the bar does not jump between positions.
            var next = tries == 0 ? spot : (tries - 1 < spot ? tries - 1 : tries);
            var place = On(spots[next], feet, height);
            if (!HealthBarLayout.Take(place, half, owner, distance))
                continue;
            spot = next;
            return place;
        }

        return null;
    }

    private Vector2 On((float Back, float Height) spot, Vector3 feet, float height)
    {
        feet.x -= creepView!.SideForward.x * spot.Back;
        height += spot.Height;
        // The horizontal position is that of the body's centre, because heads lean outwards near the edges of the screen.
        return new Vector2(camera3D!.WorldToNScreen(feet.SetY(height / 2)).x, camera3D!.WorldToNScreen(feet.SetY(height)).y);
    }

    private void ShowCount(int number)
    {
        if (number == shownCount)
            return;
        var before = shownCount;
        var isGroup = number > 1;
        shownCount = number;
        spot = isGroup == before > 1 ? spot : 0;
        troop.Visible = isGroup;
        level.Visible = !isGroup && IsRaised;
        if (isGroup)
            troop.Sprite!.SpriteName = (creepView!.IsLeftPlayer ? NumberedSprites.BlueGroup : NumberedSprites.RedGroup)[number];
        // A change between a single unit and a group is not animated. The bar gets its new width immediately.
        if (isGroup == before > 1)
            return;
        StopAllAnimations(skipCallback: true);
        animationInProgress = false;
        progressBar.ColorOver = default;
        healthBarExpanded = isGroup || creepView!.Creep!.CurrentHealthPercent < NFloat.One;
        Width = healthBarExpanded ? Dimension.ScaledPixelsToReal(GetHealthBarWidth()) : 0f;
    }
}
