using System.Linq;

namespace Gloamcraft.Battle.Tests;

public class SchoolSpellTests : IDisposable
{
    private const SpellType Card = SpellType.Lightning;

    private readonly SpellMechanics mechanics = new();

    public SchoolSpellTests()
    {
        foreach (var unit in mechanics.Units.Values) unit.walkSpeed = 0;
    }

    public void Dispose() => mechanics.Dispose();

    private static SettingsDamage Damage(float amount, SpellTiming timing = SpellTiming.Custom) => new() { absoluteDamage = amount, Timing = timing };

    [Fact]
    public void Souls_of_those_who_die_near_strengthen_the_target()
    {
        Creep target = mechanics.Left(0), friend = mechanics.Left(-2), enemy = mechanics.Right(1.5f), far = mechanics.Right(4);
        mechanics.Add(Card, new FeastOfSoulsSpellSettings
        {
            targets = SettingsTargets.YourOwn, affectedTargets = SettingsTargets.YourOwn | SettingsTargets.Enemy, isSingleTargetSpell = true,
            spellRadius = 2, attackIncrease = 3, healthIncrease = 10, NormalSpeed = 2, TangentSpeed = 1,
            durationSettings = new() { hasDuration = true, totalDuration = 9, prepareCreepsDuration = 2 },
        }, 0);
        var feast = (FeastOfSoulsSpell)mechanics.Cast(Card, 0);
        mechanics.Simulator.Run(5);
        friend.Kill(null);
        enemy.Kill(null);
        far.Kill(null);
        mechanics.Simulator.Run(60);
        Assert.Equal(((NFloat)6, (NFloat)20), (feast.AttackIncrease, feast.HealthIncrease));
        Assert.Equal(((NFloat)11, (NFloat)40), (target.AttackDamage, target.MaxHealth));
    }
}
