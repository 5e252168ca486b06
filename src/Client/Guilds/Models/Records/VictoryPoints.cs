namespace Gloamcraft.Client;

/// <summary>The points of a guild chest, split into its level and the points beyond that level.</summary>
public readonly record struct VictoryPoints
{
    public VictoryPoints(int totalPoints)
    {
        TotalVictoryPoints = totalPoints;
        Level = GuildSettings.GetLevelForBattleCurrency(totalPoints);
    }

    public VictoryPoints(int level, int additionalPoints)
    {
        TotalVictoryPoints = GuildSettings.GetBattleCurrencyForCurrentLevel(level) + additionalPoints;
        Level = level;
    }

    public static Battle.GuildSettings GuildSettings => GuildsModel.GuildSettings;

    public int TotalVictoryPoints { get; }
    public int Level { get; }
    public int AdditionalVictoryPoints => TotalVictoryPoints - GuildSettings.GetBattleCurrencyForCurrentLevel(Level);
    public int MaxPointsForCurrentLevel => GuildSettings.MaxVictoryPointsPerLevel(Level);

    /// <summary>The progress towards the next level, or 0 at the highest level.</summary>
    public float Progress => MaxPointsForCurrentLevel is var width and > 0 ? AdditionalVictoryPoints / (float)width : 0;
    public float TotalProgress => Level + Progress;

    /// <summary>The filled share of the progress bar. It is full at the highest level.</summary>
    public float BarFill => GuildSettings.GetBattleCurrencyProgress(TotalVictoryPoints, Level);

    public static VictoryPoints operator +(VictoryPoints points, int more) => new(points.TotalVictoryPoints + more);

    public static VictoryPoints operator -(VictoryPoints points, int fewer) => new(points.TotalVictoryPoints - fewer);

    /// <summary>Limits the points to the range from an empty to a full chest.</summary>
    public static VictoryPoints Limited(int totalPoints) => new(Math.Clamp(totalPoints, 0, GuildSettings.MaxBattleCurrency));

    public override string ToString() => $"VP(lvl:{Level}, add:{AdditionalVictoryPoints})";
}
