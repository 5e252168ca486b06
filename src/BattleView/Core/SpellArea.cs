using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// The area on which a card acts. Units are not displayed exactly at their position in the simulation, so this class adjusts
/// the display: units that are hit appear inside the area, and others appear outside.
/// </summary>
internal sealed class SpellArea(Spell spell)
{
    /// <summary>Added to the radius, because the spell also hits bodies that only touch its area.</summary>
    private const float Touch = 0.3f;

    private const float LaneLength = 12.6f;

    private bool IsArea => spell.Settings!.CastingTemplate == CastingTemplateType.AOECircle;

    /// <summary>Units in its corners are hit, too.</summary>
    public bool IsRectangle => spell.Settings!.CastingTemplate == CastingTemplateType.Arrows;

    public Vector3 Middle => spell.Settings!.CastingTemplate switch
    {
        CastingTemplateType.WholeLane => spell.CastPosition.ToWorldPosition(0) with { x = 0 },
        CastingTemplateType.Arrows => Vector3.Lerp(spell.MyWizardPosition.ToWorldPosition(0), FarEnd, 0.5f) with { z = 0 },
        _ => spell.CastPosition.ToWorldPosition(0),
    };

    /// <summary>The sizes along the lanes and across them.</summary>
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

    /// <summary>
    /// Returns null for spells that affect single units, and for spells that are only side effects of other spells or units.
    /// </summary>
    public static SpellArea? Of(Spell spell)
    {
        var isArea = spell.Settings?.CastingTemplate
            is CastingTemplateType.AOECircle or CastingTemplateType.WholeLane or CastingTemplateType.Arrows;
        return isArea && spell.Parent is not (Spell or Creep) ? new SpellArea(spell) : null;
    }

    public void Part(List<UnitPlacement> bodies, Lane lane)
    {
        if (!IsArea || spell.CastPosition.Lane != lane)
            return;
        var middle = Middle.x;
        var mask = spell.Settings!.GetTargetMask(spell.Owner);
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
