using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// The client's data about any player: the own player, an opponent, a guild member or an entry of a leaderboard.
/// </summary>
public partial class UserInfo : BattleUserInfo
{
    public const long TutorialBotId = -1;

    public static readonly EventType AvailabilityStatusChanged = EventManager.CreateEventType();

    /// <summary>Used for an opponent whose data is missing.</summary>
    public static readonly UserInfo NullUser = new(0, "Le Bot!", 1, GuildEmblem.NoEmblemId);

    private readonly UserWizardInfo? activeWizard;
    private int avatarId;

    /// <summary>The level sent by the server. It is null after the experience has changed on the client.</summary>
    private int? level;

    /// <summary>A level below 1 means that it is calculated from the experience.</summary>
    public UserInfo(long userId, string? name, int avatarId, int emblemId, int level = 0)
    {
        UserId = userId;
        UserName = name;
        this.avatarId = avatarId;
        GuildEmblem = GuildEmblem.Get(emblemId);
        this.level = level >= 1 ? level : null;
    }

    public UserInfo(Protocol.UserInfo user) : this(user.userId, user.name, user.avatarId, user.clanBadgeId)
    {
        CardsObtained = user.cardsObtained;
        Experience = user.experience;
        PreviousGlobalPosition = user.previousGlobalPosition;
        PreviousLocalPosition = user.previousLocalPosition;
        UserClanName = user.clanName;
        activeWizard = user.activeWizard;
        Rating = user.rating;
        ArenaLevel = user.arenaLevel;
        level = user.level;
        LastWinTimestamp = user.lastWinTimestamp;
        if (user.userStats is { } stats)
        {
            MaxRating = stats.highestRating;
            BattlesWon = stats.battlesWon;
            CardDonationsTotal = stats.donatedCards;
        }
    }

    public int CardsObtained { get; private set; }
    public int Experience { get; private set; }
    public int PreviousGlobalPosition { get; }
    public int PreviousLocalPosition { get; }

    /// <summary>The number of trophies.</summary>
    public int Rating { get; private set; }
    public int MaxRating { get; private set; }
    public int ArenaLevel { get; private set; }
    public long LastWinTimestamp { get; }
    public int BattlesWon { get; set; }
    public int CardDonationsTotal { get; set; }
    public GuildEmblem GuildEmblem { get; set; }

    /// <summary>The name of the guild at the time when the server sent this data.</summary>
    public string? UserClanName { get; }
    public AvailabilityStatus AvailabilityStatus { get; private set; }

    public override int AvatarId
    {
        get => avatarId;
        set
        {
            if (avatarId == value)
                return;
            avatarId = value;
            Dispatch(UserModel.UpdatedAvatar);
        }
    }

    public override int Level
    {
        get => (level ??= Game.Settings.LevelSettings?.ConvertExperienceToLevel(Experience)) ?? 1;
        set => level = value;
    }

    /// <summary>From 0 to 1.</summary>
    public float LevelProgress => LevelProgressFor(Experience, Level);

    public virtual WizardType ActiveWizardType => activeWizard?.wizardType ?? WizardType.Paragon;
    public virtual List<UserCardInfo>? ActiveWizardCards => activeWizard?.cards;

    public static float LevelProgressFor(float experience, int level)
    {
        var range = Game.Settings.LevelSettings!.GetLevelExperienceRange(level - 1);
        return Scalar.Clamp01((experience - range.LowerBound) / (range.UpperBound - range.LowerBound));
    }

    public void AddRating(int change)
    {
        Rating = Math.Max(0, Rating + change);
        MaxRating = Math.Max(MaxRating, Rating);
        ArenaLevel = Game.Settings.ArenaSettings!.ArenaAfterChange(ArenaLevel, Rating);
    }

    public void IncrementCardsObtained(int count) => CardsObtained += count;

    public void UpdateAvailabilityStatus(AvailabilityStatus status)
    {
        AvailabilityStatus = status;
        Dispatch(AvailabilityStatusChanged, new EventArgs(this, false, true));
    }

    protected void SetExperience(int experience)
    {
        Experience = Game.Settings.LevelSettings!.CapExperience(experience);
        level = null;
    }
}
