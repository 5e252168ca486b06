namespace Gloamcraft.Battle;

/// <summary>A rectangular obstacle that blocks units until its health has decayed.</summary>
public partial class RectangleObstacle : Creep<RectangleObstacleMechanicsSettings>, IObstacle
{
    [Streamed] private NFloat width;
    [Streamed] private NFloat height;
    [Streamed] private NFloat normalAggroRange;
    private NFloat timeUntilNextTick;
    private NFloat tickTimerPeriod;
    private NFloat healthDecayPerTick;

    public RectangleObstacle()
    {
        templatePath = MinionFolder;
        IsBuilding = true;
    }

    public NFloat Width => width;
    public NFloat Height => height;

    protected override void OnSettingsInitialized()
    {
        base.OnSettingsInitialized();
        var record = Settings!;
        width = record.Width;
        height = record.Height;
        tickTimerPeriod = timeUntilNextTick = record.TickTimerPeriod;
        healthDecayPerTick = record.HealthDecayPerTick;
    }

    protected override void OnInitialized()
    {
        base.OnInitialized();
        if (Settings!.AdjustInitialPosition)
            MoveOffWizards();
    }

    protected override void InitBrain() => CurrentAction = DoNothingCreepAction.Instance;

    protected override void OnAct(NFloat dT)
    {
        base.OnAct(dT);
        if (tickTimerPeriod <= NFloat.Zero || TimeSinceInitialization <= SpawnTimeout)
            return;
        timeUntilNextTick -= dT;
        if (timeUntilNextTick > NFloat.Zero)
            return;
        timeUntilNextTick += tickTimerPeriod;
        TakeDamageRaw(this, healthDecayPerTick, null);
    }

    public override NVector2 AttackMeHere(Creep opponent) => opponent.IsRanged
        ? base.AttackMeHere(opponent)
        : new NVector2((Position - opponent.Position).x, NFloat.Zero);

    public override bool IsCollidingCircle(NVector2 center, NFloat radius)
    {
        NFloat halfWidth = width * NFloat.Half, halfHeight = height * NFloat.Half;
        var dx = MathNFloat.Abs(center.x - Position.x);
        var dy = MathNFloat.Abs(center.y - Position.y);
        if (dx > halfWidth + radius || dy > halfHeight + radius)
            return false;
        if (dx <= halfWidth || dy <= halfHeight)
            return true;
        return (dx - halfWidth).Squared + (dy - halfHeight).Squared <= radius.Squared;
    }

    /// <summary>Pushes away from the vertical centre line. The width is ignored.</summary>
    public override NVector2 GetPushDirection(NVector2 position)
    {
        var halfHeight = height * NFloat.Half;
        var center = new NVector2(Position.x, MathNFloat.Clamp(position.y, Position.y - halfHeight, Position.y + halfHeight));
        NFloat dx = position.x - center.x, dy = position.y - center.y;
        var length = MathNFloat.Sqrt(dx.Squared + dy.Squared);
        return length == NFloat.Zero ? NVector2.zero : new NVector2(dx / length, dy / length);
    }

    /// <summary>The shortest offset that moves the rectangle out of a circle.</summary>
    public NVector2 GetPushOutOfCircle(NVector2 center, NFloat radius)
    {
        NFloat left = Position.x - width * NFloat.Half, top = Position.y - height * NFloat.Half;
        var a = MathNFloat.Abs(left + width - (center.x - radius));
        var b = MathNFloat.Abs(left - (center.x + radius));
        var c = MathNFloat.Abs(top + height - (center.y - radius));
        var d = MathNFloat.Abs(top - (center.y + radius));
        var shortest = MathNFloat.Min(a, MathNFloat.Min(b, MathNFloat.Min(c, d)));
        if (shortest == a)
            return new NVector2(-a, NFloat.Zero);
        if (shortest == b)
            return new NVector2(b, NFloat.Zero);
        return new NVector2(NFloat.Zero, shortest == c ? -c : d);
    }

    private void MoveOffWizards()
    {
        var creeps = controller!.AllCreeps;
        for (var i = 0; i < creeps.Count; i++)
        {
            var creep = creeps[i];
            if (!creep.IsWizardly || !IsCollidingCircle(creep.Position, creep.collisionRadius))
                continue;
            SetPosition(Position + GetPushOutOfCircle(creep.Position, creep.collisionRadius));
            return;
        }
    }
}
