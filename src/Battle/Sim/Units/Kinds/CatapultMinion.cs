/*
 * Replaces the search of Minion with the enemy wizard and rejects other units as targets.
 */
namespace Gloamcraft.Battle;

/// <summary>Attacks only the enemy wizard.</summary>
public partial class CatapultMinion : Minion
{
    public override bool IsValidAttackTarget(Creep? target) => base.IsValidAttackTarget(target) && target is WizardCreep;

    public override Creep? FindTarget() => EnemyWizard;
}
