using System.Collections;
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// What a script can ask about the field. Of several units it gets the oldest.
public abstract partial class BattleTutorial
{
    /// <summary>So that the charge is seen to be under way.</summary>
    private const float SecondsOfCharge = 0.5f;

    protected static Minion? MyMinion => MinionsOf(CreepOwner.LeftPlayer).FirstOrDefault();
    protected static Minion? EnemyMinion => MinionsOf(CreepOwner.RightPlayer).FirstOrDefault();
    protected static Minion? MyMelee => MinionsOf(CreepOwner.LeftPlayer).FirstOrDefault(IsMelee);
    protected static Minion? EnemyMelee => MinionsOf(CreepOwner.RightPlayer).FirstOrDefault(IsMelee);
    protected static List<Minion> AllEnemyMinions => [.. MinionsOf(CreepOwner.RightPlayer)];

    /// <summary>None beyond the cards that the hand has room for.</summary>
    protected static CardRendererSelectable? GetCardInHand(int index) => CardInHandList.Cards.ElementAtOrDefault(index);

    protected static IEnumerator WaitForEnemyCharge()
    {
        ResumeBattle();
        while (!MinionsOf(CreepOwner.RightPlayer).Any(static unit => unit.CurrentAction is ChargeAction))
            yield return null;
        yield return WaitBattleSeconds(SecondsOfCharge);
    }

    /// <summary>Until the first spawner begins a new round. That counts as a step of the battle.</summary>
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
