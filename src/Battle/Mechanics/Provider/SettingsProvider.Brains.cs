/*
 * Chooses the brain record for a computer opponent. Each public method builds a record name from
 * its inputs and passes it to GetBrainMechanicsSettings, which places it under Brains/ and reads
 * it through GetSettings.
 */
using System.Globalization;

namespace Gloamcraft.Battle;

/// <summary>The difficulty of a practice opponent.</summary>
public enum AIDifficulty
{
    EasyDifficulty = 0,
    MediumDifficulty = 1,
    HardDifficulty = 2,
}

public abstract partial class SettingsProvider
{
    private const string BrainName = "BrainMechanicsSettings";

    public BrainMechanicsSettings? GetBrainMechanicsSettings(string name) =>
        GetSettings<BrainMechanicsSettings>(Path(BrainSettingsPath, name));

    /// <summary>
    /// Medium picks one of two records at random, so repeated calls may return different brains.
    /// </summary>
    public virtual BrainMechanicsSettings? GetBrainByDifficulty(AIDifficulty difficulty) =>
        GetBrainMechanicsSettings(BrainName + difficulty switch
        {
            AIDifficulty.EasyDifficulty => "Easy",
            // This is chosen before the battle begins, so it need not use the random generator that peers share.
            AIDifficulty.MediumDifficulty => Random.Shared.Next(2) == 0 ? "MediumRush" : "MediumSpawn",
            _ => "Hard",
        });

    public virtual BrainMechanicsSettings? GetBrainByOpponentLevel(int level, BotDifficulty difficulty, MetaDeckType deckType)
    {
        // A nonzero deck type overrides both level and difficulty, and has no fallback if its
        // record is missing.
        if (deckType != 0)
            return GetBrainMechanicsSettings(BrainName + "MetaDecks");
        // A level without a record of its own gets the hard brain of level 3, whatever difficulty
        // was asked for.
        return GetBrainMechanicsSettings(BrainOf(level, difficulty))
            ?? GetBrainMechanicsSettings(BrainOf(3, BotDifficulty.HardDifficulty));
    }

    internal static string BrainOf(int arena, BotDifficulty difficulty)
    {
        var suffix = difficulty switch
        {
            BotDifficulty.EasyDifficulty => "Easy",
            BotDifficulty.RegularDifficulty => "Medium",
            _ => "Hard",
        };
        // For example, arena 2 with RegularDifficulty gives
        // BrainMechanicsSettingsCastleLevel2Medium.
        return BrainName + "CastleLevel" + arena.ToString(CultureInfo.InvariantCulture) + suffix;
    }
}
