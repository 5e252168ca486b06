using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// Where the bar stands: over no head, and over no other bar. Without such a place it is hidden; the units' stands still tell.
public partial class HealthBarHudRenderer
{
    private const float AboveHead = 0.4f;

    /// <summary>In scaled pixels: the badge over the bar, and half of what both take.</summary>
    private const float LevelWidth = 20, HalfLevelHeight = 9, TroopTop = 27, HalfTroopHeight = 18;

    /// <summary>Where else it may stand, tried in turn: steps away from the enemy, and heights. A crowd's always does.</summary>
    private static readonly (float Back, float Height)[] Spots =
    [
        (0.5f, 0.75f), (0.5f, 0.2f), (0.5f, 1.3f), (0.8f, 0.75f), (0.8f, 0.2f), (0.8f, 1.2f), (0.5f, 1.7f), (1.1f, 0.7f),
        (0.8f, 1.5f), (1.5f, 0.5f), (0, 1.9f),
    ];

    /// <summary>Farther away nobody would know to which unit a lone bar belongs.</summary>
    private const int SpotsOfOne = 3;

    private int shownCount;
    private int spot;

    private bool PlaceAbove(CreepView unit)
    {
        var (feet, height) = (unit.Transform.Position, unit.Height + AboveHead);
        // Sideways it follows the unit's middle: the head leans outwards at the screen's edges.
        var place = new Vector2(On(feet, height / 2f).x, On(feet, height).y);
        var badge = Dimension.ScaledPixelsToReal(LevelWidth);
        var half = new Vector2((Width + badge) / 2, Dimension.ScaledPixelsToReal(HalfLevelHeight));
        PivotUtil.MoveComponent(this, place, Pivot.Top);
        return BarRoom.TakeAbove(unit, place - new Vector2(badge / 2, 0), half);
    }

    private bool PlaceBeside(Vector3 rear)
    {
        var back = -creepView!.SideForward.x;
        var half = new Vector2(Dimension.ScaledPixelsToReal(TroopWidth) / 2, Dimension.ScaledPixelsToReal(HalfTroopHeight));
        var last = shownCount > 1 ? Spots.Length : SpotsOfOne;
        spot = Math.Min(spot, last - 1);
        for (var tries = 0; tries < last; tries++)
        {
            // The last place is tried first, so that the badge does not hop about.
            var next = tries == 0 ? spot : (tries - 1 < spot ? tries - 1 : tries);
            var place = On(rear + new Vector3(back * Spots[next].Back, 0, 0), Spots[next].Height);
            if (!BarRoom.TakeBeside(new Vector2(place.x, place.y), half))
                continue;
            spot = next;
            PivotUtil.MoveComponent(this, place + new Vector3(0, half.y - Height, 0), Pivot.Top);
            return true;
        }

        return false;
    }

    private Vector3 On(Vector3 feet, float height) => camera3D!.WorldToNScreen(feet.SetY(height));

    private void ShowCount(int number)
    {
        if (number == shownCount)
            return;
        var (before, isTroop) = (shownCount, number > 1);
        shownCount = number;
        (troop.Visible, level.Visible) = (isTroop, !isTroop);
        if (isTroop)
            troop.Sprite!.SpriteName = (creepView!.IsLeftPlayer ? NumberedSprites.BlueTroop : NumberedSprites.RedTroop)[number];
        // The bar of a crowd is another one than that of its eldest, and at once as wide as it should be.
        if (isTroop == before > 1)
            return;
        StopAllAnimations(skipCallback: true);
        (animationInProgress, progressBar.ColorOver) = (false, default);
        healthBarExpanded = isTroop || creepView!.Creep!.CurrentHealthPercent < NFloat.One;
        Width = healthBarExpanded ? Dimension.ScaledPixelsToReal(GetHealthBarWidth()) : 0f;
    }
}
