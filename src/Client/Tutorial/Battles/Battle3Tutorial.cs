/*
 * Runs one battle as a fixed sequence: the hand appears, a new card is presented, then the enemy's
 * waves and its spell follow. Each yielded step has to finish before the next begins, so the order
 * of the lines sets the pace.
 */
using System.Collections;

namespace Gloamcraft.Client;

/// <summary>The enemy casts a spell for the first time.</summary>
public sealed class Battle3Tutorial : ScriptedBattle
{
    protected override IEnumerator Script()
    {
        yield return ShowDeck(enableDraggingInstantly: true);
        yield return new WaitForSeconds(3);
        yield return PresentNewCard();
        Advise();
        yield return FewSkeletons(EnemyGate, Top, 11);
        yield return LavaRift(3);
        yield return Wave(Barbarian, EnemyGate, Bottom, 10);
        yield return FewSkeletons(Centre, Middle, 5);
        yield return Wave(Skeletons, Centre, Bottom, 12);
        yield return Wave(Skeletons, Centre, Middle, 12);
        yield return Wave(Skeletons, Centre, Top, 12);
    }
}
