using static Gloamcraft.Models.UserPlayerPrefs;

namespace Gloamcraft.Models;

/// <summary>
/// Stores how many points of the guild chest the player has seen, so that new points can be shown with an animation.
/// </summary>
public sealed class GuildChestContributionModel : BaseWizardModel<GuildChestContributionModel>
{
    public static readonly EventType DiffPointsUpdated = EventManager.CreateEventType();

    public readonly record struct DonationState(string GuildTag, long EventStartTime, int VictoryPoints);

    /// <summary>This is read from storage each time, because the next login may be that of another player.</summary>
    public DonationState Last => LastGuildChestEventStartTime.IsStored
        ? new(LastGuildChestGuildTag.GetString(), LastGuildChestEventStartTime.GetLong(), LastGuildChestVictoryPoints.GetInt())
        : new("#", 0, 0);

    /// <summary>The points of the current chest that the player has not seen yet.</summary>
    public int RecalculatePointsDiff()
    {
        if (GuildsModel.Instance.CurrentChest is not { } chest)
            return 0;
        var last = Last;
        var isSameChest = last.EventStartTime == chest.startTime && last.GuildTag == GuildsModel.Instance.GuildTag;
        return chest.battleCurrency - (isSameChest ? last.VictoryPoints : 0);
    }

    public void MarkAsViewed()
    {
        if (GuildsModel.Instance is { MyGuild: { } guild, CurrentChest: { } chest })
            Save(new DonationState(guild.Tag, chest.startTime, chest.battleCurrency));
    }

    public void Reset() => Save(new DonationState("", 0, 0));

    private void Save(DonationState state)
    {
        LastGuildChestEventStartTime.SetLong(state.EventStartTime);
        LastGuildChestGuildTag.SetString(state.GuildTag);
        LastGuildChestVictoryPoints.SetInt(state.VictoryPoints);
        Dispatch(DiffPointsUpdated);
    }
}
