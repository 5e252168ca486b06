namespace Gloamcraft.Battle;

/// <summary>Flies from its start position to a unit or a position.</summary>
public partial class Projectile : ViewableBattleObject
{
    [Streamed] public Creep? TargetCreep;
    [Streamed] public NVector2 TargetLocation;
    [Streamed] public NVector2 StartPosition;
    private NLazy<NFloat> lastProgress;

    public Projectile(ViewableBattleObject? shooter, NVector2 startPosition, string? projectileName)
    {
        name = projectileName;
        templatePath = ProjectileFolder;
        StartPosition = Position = startPosition;
        Parent = shooter;
        if (shooter != null)
            Owner = shooter.Owner;
    }

    public override long GenerateNextInstanceId() => controller!.IDGenerators.ProjectileIds.Generate();

    public NVector2 TargetPosition => TargetCreep == null ? TargetLocation : TargetCreep.Position;

    public NFloat TotalDistance => NVector2.Distance(StartPosition, TargetPosition);

    public NFloat TotalProgress
    {
        get
        {
            var whole = NVector2.SqrDistance(StartPosition, TargetPosition);
            return whole == NFloat.Zero ? whole : MathNFloat.Sqrt(NVector2.SqrDistance(StartPosition, Position) / whole);
        }
    }

    public NFloat LastProgress
    {
        get => lastProgress.IsAssigned ? lastProgress.Value : TotalProgress;
        set => lastProgress = value;
    }

    public float InterpolatedProgress(float t) => (float)LastProgress + (float)(TotalProgress - LastProgress) * t;

    public NVector2 InterpolatedTarget(NFloat t) => TargetCreep == null ? TargetLocation : TargetCreep.InterpolatedPosition(t);

    public override void SaveInterpolatedValues()
    {
        base.SaveInterpolatedValues();
        LastProgress = (float)TotalProgress;
    }
}
