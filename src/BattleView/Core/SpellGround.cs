using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// The ground on which a card acts. Bodies are not seen exactly where the simulation has them; here they stand so that whoever
/// is hit is seen on it, and whoever is spared beside it.
/// </summary>
internal sealed class SpellGround(Spell spell)
{
    /// <summary>Bodies are hit that only touch the spell's radius.</summary>
    private const float Touch = 0.3f;

    private const float LaneLength = 12.6f;

    private bool IsArea => spell.Settings!.CastingTemplate == CastingTemplateType.AOECircle;

    public Vector3 Middle => spell.Settings!.CastingTemplate switch
    {
        CastingTemplateType.WholeLane => spell.CastPosition.ToWorldPosition(0) with { x = 0 },
        CastingTemplateType.Arrows => Vector3.Lerp(spell.MyWizardPosition.ToWorldPosition(0), FarEnd, 0.5f) with { z = 0 },
        _ => spell.CastPosition.ToWorldPosition(0),
    };

    /// <summary>Along and across the lanes.</summary>
    public Vector2 Size => spell.Settings!.CastingTemplate switch
    {
        CastingTemplateType.WholeLane => new Vector2(LaneLength, LaneWidth),
        CastingTemplateType.Arrows => new Vector2((float)spell.SpellRadius, FieldWidth),
        _ => new Vector2(2 * HalfLength, LaneWidth),
    };

    private static float LaneWidth => BattleObjectView.BattleSettings.LaneWidth;

    private static float FieldWidth => LaneWidth + 2 * BattleObjectView.BattleSettings.LanePositions;

    private float HalfLength => (float)spell.SpellRadius + Touch;

    private Vector3 FarEnd => (spell.MyWizardPosition + spell.Forward * spell.SpellRadius).ToWorldPosition(0);

    /// <summary>Null for what acts on single units, and for what cards bring about later.</summary>
    public static SpellGround? Of(Spell spell)
    {
        var isArea = spell.Settings?.CastingTemplate
            is CastingTemplateType.AOECircle or CastingTemplateType.WholeLane or CastingTemplateType.Arrows;
        return isArea && spell.Parent is not (Spell or Creep) ? new SpellGround(spell) : null;
    }

    public void Part(List<UnitPlacement> bodies, Lane lane)
    {
        if (!IsArea || spell.CastPosition.Lane != lane)
            return;
        var (middle, mask) = (Middle.x, spell.Settings!.GetTargetMask(spell.Owner));
        foreach (var body in bodies)
        {
            var creep = body.View.Creep!;
            if (spell.Targets.Contains(creep))
                body.X = Scalar.Clamp(body.X, middle - HalfLength, middle + HalfLength);
            else if (mask.IsSet(creep) && MathF.Abs(body.X - middle) < HalfLength + body.Radius)
                body.X = middle + MathF.Sign(body.HomeX - middle) * (HalfLength + body.Radius);
        }
    }
}
