using System.Collections;
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// Information about the battlefield for scripts. If several units match, the oldest one is returned.
public abstract partial class BattleTutorial
{
    /// <summary>The wait in seconds after the start of a charge, so that the movement is visible.</summary>
    private const float SecondsOfCharge = 0.5f;

    protected static Minion? MyMinion => MinionsOf(CreepOwner.LeftPlayer).FirstOrDefault();
    protected static Minion? EnemyMinion => MinionsOf(CreepOwner.RightPlayer).FirstOrDefault();
    protected static Minion? MyMelee => MinionsOf(CreepOwner.LeftPlayer).FirstOrDefault(IsMelee);
    protected static Minion? EnemyMelee => MinionsOf(CreepOwner.RightPlayer).FirstOrDefault(IsMelee);
    protected static List<Minion> AllEnemyMinions => [.. MinionsOf(CreepOwner.RightPlayer)];

    /// <summary>Returns null if the hand has fewer cards.</summary>
    protected static CardRendererSelectable? GetCardInHand(int index) => CardInHandList.Cards.ElementAtOrDefault(index);

    protected static IEnumerator WaitForEnemyCharge()
    {
        ResumeBattle();
        while (!MinionsOf(CreepOwner.RightPlayer).Any(static unit => unit.CurrentAction is ChargeAction))
            yield return null;
        yield return WaitBattleSeconds(SecondsOfCharge);
    }

    /// <summary>Waits until the first spawner starts a new wave, and reports this as a step of the battle.</summary>
    protected IEnumerator WaitForNextWave(int battleId)
    {
        var spawner = Controller.AllBattleObjects.OfType<Spawner>().First();
        for (var waves = spawner.SpawnCount; spawner.SpawnCount == waves;)
            yield return null;
        TrackStep(battleId);
    }

    private static IEnumerable<Minion> MinionsOf(CreepOwner side) =>
        Controller.AllCreeps.OfType<Minion>().Where(unit => unit.Owner == side);

    private static bool IsMelee(Minion unit) => unit.Type == UnitType.Melee;
}
