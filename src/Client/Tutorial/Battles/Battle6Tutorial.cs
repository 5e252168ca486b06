/*
 * Runs a fixed sequence of enemy waves and weakens the giant through a spawn event. The script
 * subscribes partway through, and the handler then adjusts each Abomination as it appears.
 */
using System.Collections;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The last tutorial battle, against a giant that is weaker than it looks.</summary>
public sealed class Battle6Tutorial : ScriptedBattle
{
    public static readonly NFloat GiantsDamageShare = 0.15f;

    protected override IEnumerator Script()
    {
        yield return ShowDeck(enableDraggingInstantly: true);
        yield return new WaitForSeconds(3);
        yield return FewSkeletons(EnemyGate, Top, 4);
        // Has to precede the Abomination wave, otherwise the giant would spawn unnoticed and keep
        // its full damage.
        SafeSubscribe(Controller, Creep.OnSpawned, OnAICreepSpawned);
        Advise();
        yield return Wave(Abomination, EnemyGate, Middle, 12);
        yield return Wave(Archer, Centre, Bottom, 10);
        yield return Wave(Skeletons, Centre, Top, 10);
        yield return Wave(Viking, Centre, Bottom, 6);
        yield return Wave(Warrior, Centre, Bottom, 16);
        yield return Wave(Skeletons, Centre, Top, 10);
    }

    private static void OnAICreepSpawned(EventArgs args)
    {
        // Other unit types pass unchanged. An attack damage of 200 becomes 30.
        if (args is Creep.CreepEventArg { Creep: { Type: UnitType.Abomination } giant })
            giant.AttackDamage *= GiantsDamageShare;
    }
}
