/*
 * Mirrors x in both directions while FlipWorldPosition is set and scales y by the configured lane
 * distance, so the two conversions undo each other except for height and lane snapping.
 */
namespace Gloamcraft.Battle;

/// <summary>Converts between positions on the field and world coordinates for display.</summary>
public partial struct NVector2
{
    public readonly Vector3 ToWorldPosition(float height) =>
        new((float)(FlipWorldPosition ? -x : x), height, (float)y * LaneDistance);

    public static NVector2 WorldToGrid(Vector3 p)
    {
        var x = p.x.ToNFloat();
        return new NVector2(FlipWorldPosition ? -x : x, (p.z / LaneDistance).ToNFloat());
    }

    /// <summary>
    /// Neither mirrored nor scaled, unlike ToWorldPosition.
    /// </summary>
    public static implicit operator Vector2(NVector2 position) => new((float)position.x, (float)position.y);

    private static float LaneDistance => SettingsProvider.DefaultProvider.GeneralBattleSettings!.LanePositions;
}
