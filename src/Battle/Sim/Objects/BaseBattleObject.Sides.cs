/*
 * Finds the creator, the wizards and the player that belong to an object, starting from its
 * Parent, Owner and controller. Nothing is cached, so the results follow later changes to these
 * fields.
 */
namespace Gloamcraft.Battle;

public abstract partial class BaseBattleObject
{
    /// <summary>
    /// Null also when the parent is not a spell. ParentCreep shares the same field, so setting one
    /// replaces the other.
    /// </summary>
    public Spell? ParentSpell
    {
        get => Parent as Spell;
        set => Parent = value;
    }

    public Creep? ParentCreep
    {
        get => Parent as Creep;
        set => Parent = value;
    }

    /// <summary>For a neutral object, this and <see cref="EnemyWizard"/> both return the right wizard.</summary>
    public WizardCreep? MyWizard => controller == null ? null
        : Owner == CreepOwner.LeftPlayer ? controller.LeftPlayerWizardCreep : controller.RightPlayerWizardCreep;

    public WizardCreep? EnemyWizard => controller == null ? null
        : Owner == CreepOwner.RightPlayer ? controller.LeftPlayerWizardCreep : controller.RightPlayerWizardCreep;

    public WizardPlayer? MyWizardPlayer => controller?.Simulator.GetWizardPlayer(Owner);

    public NVector2 MyWizardPosition => GetWizardPosition(Owner);

    public NVector2 EnemyWizardPosition => GetWizardPosition(CreepOwnerUtil.GetOpposite(Owner));

    public NVector2 GetWizardPosition(CreepOwner owner)
    {
        // An owner other than the left player gets the right wizard. Without a battle or a wizard,
        // callers receive the dummy position instead of null.
        var wizard = owner == CreepOwner.LeftPlayer ? controller?.LeftPlayerWizardCreep : controller?.RightPlayerWizardCreep;
        return wizard == null ? NVector2.DummyWizardPosition : wizard.Position;
    }
}
