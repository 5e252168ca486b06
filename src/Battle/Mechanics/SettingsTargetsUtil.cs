namespace Gloamcraft.Battle;

/// <summary>Converts the target kinds of a record into unit masks and messages for a given caster.</summary>
public static class SettingsTargetsUtil
{
    /// <summary>Any owner other than the left player is treated as the right side.</summary>
    public static CreepOwnersMask ToOwnerMask(SettingsTargets targets, CreepOwner caster)
    {
        var own = caster == CreepOwner.LeftPlayer ? 0 : 1;
        var mask = CreepOwnersMask.Empty;
        Add(SettingsTargets.YourOwn, (int)CreepOwnersMask.LeftPlayer << own);
        Add(SettingsTargets.Enemy, (int)CreepOwnersMask.RightPlayer >> own);
        Add(SettingsTargets.Neutral, (int)CreepOwnersMask.NonPlayingCharater);
        Add(SettingsTargets.YourOwnWizard, (int)CreepOwnersMask.LeftWizard << own);
        Add(SettingsTargets.EnemyWizard, (int)CreepOwnersMask.RightWizard >> own);
        Add(SettingsTargets.YourOwnBuildings, (int)CreepOwnersMask.LeftBuildings << own);
        Add(SettingsTargets.EnemyBuildings, (int)CreepOwnersMask.RightBuildings >> own);
        return mask;

        void Add(SettingsTargets target, int bit)
        {
            if ((targets & target) != 0)
                mask |= (CreepOwnersMask)bit;
        }
    }

    /// <summary>A message that asks the player to choose the kind of unit that the card needs.</summary>
    public static string GetNoTargetFoundMessage(SettingsTargets mask) =>
        BattleTexts.Get("battle_messages_mechanics_settings_click_on_" + mask switch
        {
            SettingsTargets.YourOwn => "your_minion",
            SettingsTargets.Enemy => "enemy_minion",
            SettingsTargets.YourOwn | SettingsTargets.YourOwnWizard | SettingsTargets.YourOwnBuildings => "your_unit",
            SettingsTargets.Enemy | SettingsTargets.EnemyWizard | SettingsTargets.EnemyBuildings => "enemy_unit",
            _ => "unit",
        });
}
