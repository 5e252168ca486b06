/*
 * Advances the battle by one step of dT. Tick lets the spells work on the units first, then all
 * objects act, and only afterwards are deaths, boundaries and the winner settled on the resulting
 * state. The steps communicate through allSpells, allCreeps and allBattleObjects, so their order
 * decides what each of them sees. KillWizard also runs CleanUpDeadStuff and
 * CheckAllWinningConditions outside a tick, in the same order.
 */
namespace Gloamcraft.Battle;

/// <summary>
/// The steps of a tick. Lists are iterated by index and their length is read in every iteration, so objects created in a step
/// still take part in it. Objects are removed only in the clean-up step. An exception affects only the object that caused it.
/// </summary>
public sealed partial class BattleLogicController
{
    public void Tick(NFloat dT)
    {
        CleanUpMemory();
        SpellsDoYourThing(dT);
        CreepsDoYourThing(dT);
        Overtime(dT);
        // Units removed here are no longer clamped or added to lane lists in this tick.
        CleanUpDeadStuff();
        UpdateBoundaries();
        CheckAllWinningConditions();
        Track(dT);
        LateUpdate(dT);
    }

    private void SpellsDoYourThing(NFloat dT)
    {
        // Each pass finishes for all spells before the next one starts. Modifiers are reset before
        // ApplyToTargets, because a later reset would discard what ApplySpell has just set.
        for (var i = 0; i < allSpells.Count; i++)
            RefreshTargets(allSpells[i]);
        // The length is read only once here, so a unit added during the resets is not reset in
        // this tick.
        for (int i = 0, count = allCreeps.Count; i < count; i++)
            ResetModifiers(allCreeps[i]);
        // ReadyToTick is not asked here. A spell that is not ready still applies to its targets;
        // only its target refresh and its Act wait.
        for (var i = 0; i < allSpells.Count; i++)
            ApplyToTargets(allSpells[i]);
        for (var i = 0; i < allSpells.Count; i++)
        {
            var spell = allSpells[i];
            if (!spell.ReadyToTick)
                continue;
            try
            {
                // A spell that is cast from here with CastSpell joins the end of allSpells and is
                // reached by this same loop. It has missed the pass above, but CastSpell has
                // already applied it to its targets.
                spell.Act(dT);
            }
            catch (Exception exception)
            {
                NLog.FatalError("Exception during active spell's Act " + spell, exception);
            }
        }
    }

    private static void RefreshTargets(Spell spell)
    {
        try
        {
            if (spell.InvalidateTargetsEveryTick && spell.ReadyToTick)
                spell.InvalidateTargets();
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception during target search of spell " + spell, exception);
        }
    }

    private static void ResetModifiers(Creep creep)
    {
        try
        {
            creep.ResetModifiers();
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception during reset of " + creep, exception);
        }
    }

    private static void ApplyToTargets(Spell spell)
    {
        for (var i = 0; i < spell.Targets.Count; i++)
        {
            // The try is inside the loop, so the remaining targets still receive the spell when
            // one of them throws.
            try
            {
                spell.Targets[i].ApplySpell(spell);
            }
            catch (Exception exception)
            {
                NLog.FatalError("ApplyActiveSpells exception", exception);
            }
        }
    }

    private void CreepsDoYourThing(NFloat dT)
    {
        // All units prepare before any object acts, so none prepares on a state that another's Act
        // has changed. A unit spawned during the loop below still acts in this tick, but without
        // this preparation.
        for (var i = 0; i < allCreeps.Count; i++)
        {
            try
            {
                allCreeps[i].PrepareForAction();
            }
            catch (Exception exception)
            {
                NLog.FatalError("Exception during creep's PrepareForAction " + allCreeps[i], exception);
            }
        }
        // Objects that were deactivated in this tick are still updated. They decide themselves what to do.
        for (var i = 0; i < allBattleObjects.Count; i++)
        {
            try
            {
                allBattleObjects[i].Act(dT);
            }
            catch (Exception exception)
            {
                NLog.FatalError("Exception during act of" + allBattleObjects[i], exception);
            }
        }
    }

    private void Overtime(NFloat dT)
    {
        try
        {
            OvertimeModel.Tick(dT);
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception during overtime", exception);
        }
    }

    /// <summary>Removes all inactive objects.</summary>
    public void CleanUpDeadStuff()
    {
        // The index advances only past units that stay. If B is removed from A, B, C, then C moves
        // to index 1 and is examined next.
        for (var i = 0; i < allCreeps.Count;)
        {
            var creep = allCreeps[i];
            try
            {
                // With delayDeath a unit stays on the field without health. KillWizard relies on
                // this test when it sets the health percentage to -1.
                if (creep.CurrentHealthPercent <= NFloat.Zero && !creep.delayDeath)
                    creep.Deactivate();
            }
            catch (Exception exception)
            {
                NLog.FatalError("Exception during death of " + creep, exception);
            }
            // Units that something else deactivated during the tick are removed here too, whatever
            // their health.
            if (creep.IsActive)
            {
                i++;
                continue;
            }
            // Removal comes before the report, so handlers of Died no longer find the unit in
            // allCreeps. Units that they spawn go to the end and are still visited by this loop.
            allCreeps.RemoveAt(i);
            ReportDeath(creep);
        }
        // These lists follow the units, so whatever a death has deactivated leaves in the same
        // call.
        allSpells.RemoveAll(static spell => !spell.IsActive);
        allBattleObjects.RemoveAll(static battleObject => !battleObject.IsActive);
        obstacles.RemoveAll(static obstacle => !obstacle.IsActive);
    }

    private void ReportDeath(Creep creep)
    {
        try
        {
            BattleTracker.TrackUnitKilled(creep);
            creep.Dispatch(Creep.Died);
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception after death of " + creep, exception);
        }
    }

    // Keeps units from standing behind a wizard.
    private void UpdateBoundaries()
    {
        if (leftPlayerWizardCreep == null || rightPlayerWizardCreep == null)
            return;
        var left = leftPlayerWizardCreep.Position.x;
        var right = rightPlayerWizardCreep.Position.x;
        for (var i = 0; i < allCreeps.Count; i++)
        {
            // The reference makes the assignments below change the unit itself. With wizards at
            // -10 and 10, a unit at 12 is put at 10.
            ref var x = ref allCreeps[i].Position.x;
            if (x < left)
                x = left;
            else if (x > right)
                x = right;
        }
    }

    /// <summary>The first winning condition that holds decides the winner.</summary>
    public void CheckAllWinningConditions()
    {
        try
        {
            // One try covers the whole loop, so a condition that throws also ends the check of
            // those after it for this tick.
            for (var i = 0; i < WinningConditions.Count; i++)
            {
                if (!WinningConditions[i].CheckCondition(out var winner))
                    continue;
                // Set first, so that code run by DeclareWinner already reads the new winner.
                Winner = winner;
                Simulator.DeclareWinner(winner);
                return;
            }
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception during the check for a winner", exception);
        }
    }

    private void Track(NFloat dT)
    {
        try
        {
            BattleTracker.Tick(dT);
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception during tracking", exception);
        }
    }

    private void LateUpdate(NFloat dT)
    {
        // The lane lists are rebuilt from the remaining units in every tick, so a unit that died
        // or changed lanes needs no removal of its own.
        for (var i = 0; i < allLanes.Count; i++)
            allLanes[i].ClearCreepLists();
        for (var i = 0; i < allCreeps.Count; i++)
        {
            var creep = allCreeps[i];
            try
            {
                creep.Lane?.AddCreepToLaneList(creep);
                creep.LateUpdate(dT);
            }
            catch (Exception exception)
            {
                NLog.FatalError("Exception during late update of " + creep, exception);
            }
        }
    }
}
