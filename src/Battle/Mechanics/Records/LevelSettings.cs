using System.Linq;

namespace Gloamcraft.Battle;

/// <summary>The experience needed for each player level, and the avatars that a level unlocks.</summary>
public partial class LevelSettings : SerializableSettings
{
    public PlayerLevelSettings experienceNeededForLevelUp = new();

    /// <summary>Sorted by ascending level.</summary>
    public List<AvatarInfo> avatarUnlockOnLevel = new();

    /// <summary>The highest level that players can currently reach.</summary>
    public int MaxEnabledLevel = 17;

    public int MaxLevel => experienceNeededForLevelUp.Count;

    /// <summary>The most experience with which a player stays at <see cref="MaxEnabledLevel"/>.</summary>
    public int MaxEnabledExperience => GetLevelExperienceRange(MaxEnabledLevel).LowerBound - 1;

    /// <summary>The experience range for a level. The argument is the level minus 1.</summary>
    public Range<int> GetLevelExperienceRange(int levelIndex)
    {
        var (lower, upper) = experienceNeededForLevelUp.GetRange(levelIndex, 0);
        return new Range<int>(lower, upper);
    }

    /// <summary>The total experience at which a player of this level reaches the next one.</summary>
    public int ExperienceNeededForLevelUp(int level) => GetLevelExperienceRange(level).LowerBound;

    public int ConvertExperienceToLevel(int experience) =>
        Math.Min(experienceNeededForLevelUp.FindRangeIndexWhereValueBelongs(experience + 1, 0) + 1, MaxLevel);

    /// <summary>Experience that would lead beyond <see cref="MaxEnabledLevel"/> is dropped.</summary>
    public int CapExperience(int experience) =>
        MaxEnabledLevel <= MaxLevel ? Math.Min(experience, MaxEnabledExperience) : experience;

    public List<int> UnlockedAvatars(int level) =>
        avatarUnlockOnLevel.TakeWhile(unlock => unlock.UnlockedOnLevel <= level).SelectMany(unlock => unlock.AvatarIds).ToList();

    /// <summary>1 for an avatar that is available from the start.</summary>
    public int AvatarUnlocksOnLevel(int avatarId) =>
        avatarUnlockOnLevel.Find(unlock => unlock.AvatarIds.Contains(avatarId))?.UnlockedOnLevel ?? 1;

    public int NumOfUnlockedAvatarsOnLevel(int level) =>
        avatarUnlockOnLevel.Find(unlock => unlock.UnlockedOnLevel == level)?.AvatarIds.Count ?? 0;

    /// <summary>The cards that a player gets with the wizard that this level unlocks.</summary>
    public List<SpellReward>? GetRewardsForLevelUp(int level)
    {
        var wizards = SettingsProvider.WizardSettings!;
        return wizards.GetWizard(wizards.UnlockedOnLevel(level))?.SpellRewards;
    }
}

/// <summary>Row i holds the total experience at which a player of level i + 1 reaches the next level.</summary>
public partial class PlayerLevelSettings : NiceTable
{
    public PlayerLevelSettings()
    {
        RowDescription = "Level";
        Columns = ["Experience needed for next Level (Absolute value)"];
    }
}

[ShouldBeSerializedForBattleValidator]
public partial class AvatarInfo
{
    public List<int> AvatarIds = new();
    public int UnlockedOnLevel;
}
