using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Adjusts the size of an effect to the type of unit that carries it. This is updated when the type changes.</summary>
public sealed class ScaleEffect : SubSpellViewBase
{
    [Authored] private List<ScaleOverride> overrides = [];

    private Vector3 initialScale = Vector3.One;
    private UnitType assignedToUnit;

    public override void OnFirstUpdateView() => Assign(force: true);

    public override void OnUpdateView(float dT) => Assign(force: false);

    protected override void EngineAwake()
    {
        base.EngineAwake();
        initialScale = Transform.LocalScale;
    }

    private void Assign(bool force)
    {
        if (AssignedTo is not MinionView { Data: Creep creep } minion || (!force && assignedToUnit == creep.Type))
            return;
        assignedToUnit = creep.Type;
        Transform.LocalScale = initialScale.Multiply(OverrideFor(creep.Type) ?? minion.DefaultBuffScale);
    }

    private Vector3? OverrideFor(UnitType unit) => overrides.Find(entry => entry.unit == unit)?.scale;

    public sealed class ScaleOverride
    {
        public UnitType unit;
        public Vector3 scale = Vector3.One;
    }
}
