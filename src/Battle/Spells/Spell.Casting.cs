/*
 * Answers whether the spell can be cast with its current targets, and finds the message for a
 * failed cast. FindFailMessage goes from the specific to the general: the custom message, a
 * problem with a collected target, a problem with the nearest creep, and finally a general text.
 * GetFailMessage wraps it so that an exception is logged and does not reach the caller.
 */
namespace Gloamcraft.Battle;

/// <summary>Checks whether a spell can be cast, and explains to the player why not.</summary>
public partial class Spell
{
    private static readonly NFloat NearCastPosition = 1;

    public virtual bool CanBeCasted
    {
        get
        {
            if (!Settings!.NeedsToHaveTargets)
                return true;
            for (var i = 0; i < targets.Count; i++)
            {
                // One valid target is enough; an empty list ends in false.
                if (ShouldCreepBeIncludedInTargets(targets[i]))
                    return true;
            }

            return false;
        }
    }

    public virtual string? CustomFailMessage => null;

    /// <summary>The reason why the cast failed, as a message for the player.</summary>
    public string? GetFailMessage()
    {
        try
        {
            return FindFailMessage();
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception during caluclation of fail message for spell: " + this, exception);
            // Callers must accept null, which here means that no reason could be found.
            return null;
        }
    }

    private string FindFailMessage()
    {
        var custom = CustomFailMessage;
        if (!string.IsNullOrWhiteSpace(custom))
            return custom;
        for (var i = 0; i < targets.Count; i++)
        {
            if (Settings!.WhatIsWrongWith(targets[i], Owner, this) is { } wrong)
                return wrong;
        }

        if (targets.Count == 0)
        {
            // With no targets collected, the creep closest to the cast position is examined, so
            // the player can learn why that one was refused.
            var nearest = controller!.FindNearestCreep(CastPosition, NearCastPosition);
            if (Settings!.WhatIsWrongWith(nearest, Owner, this) is { } wrong)
                return wrong;
        }
        if (!IsSingleTarget)
            return FailMessage.NoTargetsInRadius;
        // Tests a single flag, so a spell that allows both enemies and own units reports the enemy
        // message.
        return (Settings!.Targets & SettingsTargets.Enemy) != 0
            ? FailMessage.MustCastOnEnemyUnits
            : FailMessage.MustCastOnYourOwnUnits;
    }
}
