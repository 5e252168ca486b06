using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A ring on the ground that marks a unit's position, or the attack range of a building.</summary>
public sealed class CreepRangeView : SceneBehaviourProxy
{
    private static readonly int CircleRadius = ShaderProperty.Id("_CircleRadius");
    private static readonly Color GoodPlayerColor = Color.Parse("#4dffff"), EvilPlayerColor = Color.Parse("#ff1616");

    [Authored(Required = true)] private MeshRenderer range;

    /// <summary>Setting this to null hides the ring. It is also hidden when the unit dies.</summary>
    public Creep? CurrentCreep
    {
        get;
        set
        {
            range.EngineEnabled = (field = value) != null;
            if (value == null)
                return;
            var radius = value.IsBuilding ? value.AttackRange + value.PhysicalSize * 2 : value.PhysicalSize;
            range.Overrides().SetColor(
                ShaderParams.Color, CreepOwnerUtil.IsOnTheLeft(value.Owner) ? GoodPlayerColor : EvilPlayerColor);
            range.Overrides().SetFloat(CircleRadius, (float)radius);
        }
    }

    /// <summary>The shader scales the ring, so it must not be culled by the small bounds of its mesh.</summary>
    protected override void EngineStart()
    {
        base.EngineStart();
        range.SharedMesh?.Bounds = new Bounds(Vector3.Zero, Vector3.One * 30);
    }

    protected override void EngineLateUpdate()
    {
        if (CurrentCreep is { IsActive: true } creep)
            Transform.Position = creep.InterpolatedPosition();
        else
            CurrentCreep = null;
    }
}
