namespace Gloamcraft.Battle;

/// <summary>Succeeds when the bot's wizard has little health left, and less than the enemy wizard.</summary>
public class CastleBelowPercentHealthChecker(NFloat percentHealth) : WizardBehaviour
{
    protected override Status Update() => Answer(
        MyWizardCreep.CurrentHealthPercent < percentHealth
            && MyWizardCreep.CurrentHealth < WizardPlayer.EnemyWizard!.CurrentHealth);
}

public class FriendlyCreepHealthBelowThreshold(UnitType unitType, float threshold) : WizardBehaviour
{
    protected override Status Update() => Answer(Lanes.Exists(lane => OwnCreeps(lane).Exists(
        creep => creep.Type == unitType && creep.CurrentHealth <= creep.MaxHealth * (NFloat)threshold)));
}

public class FriendlyUnitAliveChecker(UnitType unitType) : WizardBehaviour
{
    protected override Status Update() => Answer(Lanes.Exists(lane => Has(OwnCreeps(lane), unitType)));
}

public class UndeadWarlordAliveChecker : WizardBehaviour
{
    protected override Status Update() => Answer(Lanes.Exists(lane => Has(OwnCreeps(lane), UnitType.UndeadWarlord)));
}

public class FriendlyCreepsAliveChecker(int atLeastCreepsCount) : WizardBehaviour
{
    protected override Status Update()
    {
        var count = 0;
        foreach (var lane in Lanes)
            count += OwnCreeps(lane).Count;
        return Answer(count >= atLeastCreepsCount);
    }
}

public class NoUnitsOnBattlefieldChecker : WizardBehaviour
{
    protected override Status Update() => Answer(CurrentBattle.Controller.AllCreeps.Count == 0);
}

public class AtLeastOneLaneWithFriendlyUnitsChecker(CreepOwner owner) : WizardBehaviour
{
    protected override Status Update() => Answer(Lanes.Exists(lane => lane.GetCreeps(owner)!.Count > 0));
}

public class AtLeastOneLaneWithNoFriendlyUnitsChecker(CreepOwner owner) : WizardBehaviour
{
    protected override Status Update() => Answer(Lanes.Exists(lane => lane.GetCreeps(owner)!.Count == 0));
}

public class AtLeastOneLaneWithFriendlyUnitsAndNoEnemyUnitsChecker(WizardPlayer owner) : WizardBehaviour
{
    protected override Status Update() => Answer(Lanes.Exists(
        lane => lane.GetCreeps(owner.Owner)!.Count > 0 && lane.GetCreeps(owner.EnemyWizard!.Owner)!.Count == 0));
}

public class UnitInConflictChecker(UnitType unit) : WizardBehaviour
{
    protected override Status Update() => Answer(Lanes.Exists(lane => Has(OwnCreeps(lane), unit) && EnemyCreeps(lane).Count > 0));
}

/// <summary>
/// Succeeds when a lane with such a unit is weaker than the enemy's units there, or not stronger by the given difference.
/// </summary>
public class UnitNeedsProtectionChecker(UnitType unitType, long factorDifference) : WizardBehaviour
{
    private readonly NFloat damageFavorFactor = 1.5f;

    protected override Status Update() => Answer(Lanes.Exists(lane =>
        Has(OwnCreeps(lane), unitType) && Strength(OwnCreeps(lane)) < Strength(EnemyCreeps(lane)) + factorDifference));

    private long Strength(List<Creep> creeps)
    {
        var sum = 0L;
        foreach (var creep in creeps)
            sum += (long)(creep.AttackDamage * damageFavorFactor + creep.CurrentHealth);
        return sum;
    }
}
