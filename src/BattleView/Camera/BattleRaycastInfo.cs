using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The target of the pointer on the battlefield.</summary>
/// <param name="GridPosition">Has no lane if the pointer is above the horizon.</param>
/// <param name="Creep">The unit under the pointer, if one was searched for.</param>
public readonly record struct BattleRaycastInfo(NVector2 GridPosition, Creep? Creep = null)
{
    private const float PickRadiusInMillimeters = 10;
    private const float BodyHeight = 0.5f;

    /// <summary>Vertical distances count less, because units are taller than they are wide.</summary>
    private const float VerticalWeight = 0.85f;

    private static BattleLogicController Battle => CurrentBattle.Controller;

    /// <summary>Selects the nearest unit if the card needs a single target or no card is being aimed.</summary>
    public static BattleRaycastInfo DoTheRaycast(Camera camera, Vector2 pointer, Spell? spell)
    {
        // If no valid target is near, other units count too, so that the reason can be shown to the player.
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
            // Uses the displayed position, which can differ from the position in the simulation.
            var shown = camera.WorldToScreen(creep.GetWorldPosition().SetY(BodyHeight));
            var size = (float)creep.PhysicalSize;
            var score = new Vector2(shown.x - pointer.x, (shown.y - pointer.y) * VerticalWeight).Length - size * size;
            if (score < radius)
            {
                nearest = creep;
                radius = score;
            }
        }

        return nearest;
    }
}
