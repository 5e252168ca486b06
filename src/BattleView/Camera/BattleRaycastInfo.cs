using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>What the pointer points at on the battlefield.</summary>
/// <param name="GridPosition">Without a lane when the pointer is above the horizon.</param>
/// <param name="Creep">The unit under the pointer, where one is asked for.</param>
public readonly record struct BattleRaycastInfo(NVector2 GridPosition, Creep? Creep = null)
{
    private const float PickRadiusInMillimeters = 10;
    private const float BodyHeight = 0.5f;

    /// <summary>Units are taller than they are wide.</summary>
    private const float VerticalWeight = 0.85f;

    private static BattleLogicController Battle => CurrentBattle.Controller;

    /// <summary>A card for one target snaps to a unit near the pointer, and so does the pointer without a card.</summary>
    public static BattleRaycastInfo DoTheRaycast(Camera camera, Vector2 pointer, Spell? spell)
    {
        // A unit that the card cannot take counts too, so that the player can be told why.
        if (spell is null or { IsSingleTarget: true }
            && (GetNearestCreep(camera, pointer, spell) ?? GetNearestCreep(camera, pointer, null)) is { } creep)
        {
            return new BattleRaycastInfo(creep.Position, creep);
        }

        var ray = camera.ScreenRay(new Vector3(pointer.x, pointer.y));
        if (!LightingManager.GroundPlane.Raycast(ray, out var distance))
            return new BattleRaycastInfo(default(NVector2));
        var position = NVector2.WorldToGrid(ray.At(distance));
        Battle.Grid.ClampPositionToGrid(ref position);
        return new BattleRaycastInfo(position);
    }

    public static Creep? GetNearestCreep(Camera camera, Vector2 pointer, Spell? spell)
    {
        var radius = Dimension.MillimetersToScaledPixels(PickRadiusInMillimeters);
        Creep? nearest = null;
        foreach (var creep in Battle.AllCreeps)
        {
            if (spell?.ShouldCreepBeIncludedInTargets(creep) == false)
                continue;
            // Where it is seen, which is not quite where it is.
            var shown = camera.WorldToScreen(creep.GetWorldPosition().SetY(BodyHeight));
            var size = (float)creep.PhysicalSize;
            var score = new Vector2(shown.x - pointer.x, (shown.y - pointer.y) * VerticalWeight).Length - size * size;
            if (score < radius)
                (nearest, radius) = (creep, score);
        }

        return nearest;
    }
}
