namespace Gloamcraft.Battle;

/// <summary>
/// A front of wind that moves across a rectangle and pushes along the creeps that it meets, including rooted ones.
/// </summary>
public partial class WindWallSpell : Spell<WindWallSpellSettings>
{
    public NFloat TargetX
    {
        get
        {
            NFloat half = Settings.Length / 2, way = Settings.Length * CurrentProgress;
            return Owner == CreepOwner.LeftPlayer ? CastPosition.x - half + way : CastPosition.x + half - way;
        }
    }

    public NFloat MinX => TargetX - Settings.SwoopDistance;

    public NFloat MaxX => TargetX + Settings.SwoopDistance;

    // The lower edge of the rectangle is the cast lane itself and is exclusive, so creeps in that lane are never moved.
    protected override bool Reaches(Creep creep, in Stand stand)
    {
        var halfLength = Settings.Length * NFloat.Half;
        NFloat minX = CastPosition.x - halfLength, maxX = CastPosition.x + halfLength;
        NFloat minY = CastPosition.y, maxY = new NVector2(maxX, minY + Settings.Height * NFloat.Half).y;
        var position = stand.Position;
        return position.x > minX && position.x < maxX && position.y > minY && position.y < maxY;
    }

    protected override void OnEveryAct(NFloat dT)
    {
        base.OnEveryAct(dT);
        InvalidateTargets();
        var speed = Settings.MovementSpeed;
        if (speed == NFloat.Zero)
            return;
        NFloat minX = MinX, maxX = MaxX;
        for (var i = 0; i < targets.Count; i++)
        {
            ref var x = ref targets[i].Position.x;
            if (minX <= x && x <= maxX)
                x += ForwardX * speed * dT;
        }
    }
}

public partial class WindWallSpellSettings : SpellSettings<WindWallSpell>, IUseRectangleCastTemplate
{
    /// <summary>The distance that the front moves along the lane.</summary>
    public float length = 3;

    /// <summary>The size across the lanes.</summary>
    public float height = 1.5f;

    /// <summary>The maximum distance from the front at which a creep is pushed along.</summary>
    public float swoopDistance = 0.5f;

    public NFloat Length => length;
    public NFloat Height => height;
    public NFloat SwoopDistance => swoopDistance;

    public NFloat MovementSpeed =>
        DurationSettings!.Duration is var duration && duration > NFloat.Zero ? Length / duration : NFloat.Zero;

    public Rectangle2D RectanglePosition(Spell spell) => Rectangle2D.AxisAlignedRectange(spell, Length, Height);
}
