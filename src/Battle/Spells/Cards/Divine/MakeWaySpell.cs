namespace Gloamcraft.Battle;

/// <summary>
/// A line moves across the lanes within a limited section of the field and pushes along the creeps that it reaches.
/// </summary>
public partial class MakeWaySpell : Spell<MakeWaySpellSettings>
{
    private static readonly NFloat Flatness = 1.4f;
    private static readonly NFloat LagUpwards = 0.25f;

    private readonly List<Creep> affectedCreeps = new();
    private NFloat maximumX;
    private NFloat minimumX;
    private NFloat startPointY;
    private NFloat endPointY;

    /// <summary>The y coordinate of the line's centre.</summary>
    public NFloat CurrentPointY { get; set; }

    public bool IsDirectionDown => CastPosition.y > NFloat.Zero;
    public NVector2 Direction => new(NFloat.Zero, IsDirectionDown ? -NFloat.One : NFloat.One);

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        startPointY = controller!.Grid.Height / 2;
        endPointY = -(NFloat)Settings.EndYOffset;
        if (!IsDirectionDown)
        {
            startPointY = -startPointY;
            endPointY = -endPointY;
        }
        var halfWidth = (NFloat)Settings.Width / 2;
        minimumX = CastPosition.x - halfWidth;
        maximumX = CastPosition.x + halfWidth;
    }

    protected override void OnEveryAct(NFloat dT)
    {
        base.OnEveryAct(dT);
        CurrentPointY = MathNFloat.Lerp(startPointY, endPointY, CurrentProgress);
        var creeps = controller!.AllCreeps;
        for (var i = 0; i < creeps.Count; i++)
        {
            if (ShouldCreepBeIncludedInTargets(creeps[i]))
                AffectOrHold(creeps[i]);
        }

        for (var i = 0; i < affectedCreeps.Count; i++)
            TakeAlong(affectedCreeps[i]);
    }

    private void AffectOrHold(Creep creep)
    {
        if (CreepIsInEffectRange(creep, NFloat.Zero))
        {
            if (!affectedCreeps.Contains(creep))
                affectedCreeps.Add(creep);
            return;
        }
        if (!CreepIsInEffectRange(creep, NFloat.One))
            return;
        // A creep that would leave the section just before the line arrives is held in place.
        var stepX = (creep.Position + NFloat.Half * creep.Forward.normalized).x;
        if (stepX < minimumX || stepX > maximumX)
            creep.ApplyRoot();
    }

    private void TakeAlong(Creep creep)
    {
        creep.Position = new NVector2(creep.Position.x, CalculateCreepY(creep));
        ApplyInterruptCharge(creep);
        Heal(creep);
    }

    /// <summary>True for a creep just behind the line, or ahead of it by at most the tolerance.</summary>
    private bool CreepIsInEffectRange(Creep creep, NFloat yTolerance)
    {
        if (creep.Position.x <= minimumX || creep.Position.x >= maximumX)
            return false;
        var line = CalculateYbyX(creep.Position.x);
        var below = line - (IsDirectionDown ? yTolerance : NFloat.Half);
        var above = line + (IsDirectionDown ? NFloat.Half : yTolerance);
        return creep.Position.y < above && creep.Position.y > below;
    }

    // The line is slightly wedge-shaped: its ends are ahead of its centre.
    private NFloat CalculateYbyX(NFloat x)
    {
        var along = (x - minimumX) / (maximumX - minimumX);
        var lead = MathNFloat.Abs((along - NFloat.Half) / Flatness);
        return IsDirectionDown
            ? MathNFloat.Max(CurrentPointY - lead, endPointY)
            : MathNFloat.Min(CurrentPointY + (lead - LagUpwards), endPointY);
    }

    private NFloat CalculateCreepY(Creep creep)
    {
        var line = CalculateYbyX(creep.Position.x);
        return IsDirectionDown ? MathNFloat.Min(creep.Position.y, line) : MathNFloat.Max(creep.Position.y, line);
    }
}

public partial class MakeWaySpellSettings : SpellSettings<MakeWaySpell>
{
    /// <summary>How far beyond the centre of the field the line moves.</summary>
    public float EndYOffset;

    /// <summary>The width of the section, measured along the lanes.</summary>
    public float Width;
}
