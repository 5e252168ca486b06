using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

public partial class LiveEventSettings
{
    public LiveEventProgressReward GetReward(int level) => Rewards[Math.Clamp(level, 0, Rewards.Count - 1)];

    /// <summary>The event in the form that the server sends. Its start and end are relative to the current time.</summary>
    public Protocol.LiveEventSettings ToProto(long now)
    {
        var settings = new Protocol.LiveEventSettings
        {
            startTime = now + (long)TimeSpan.FromSeconds(StartInSeconds).TotalMilliseconds,
            endTime = now + (long)TimeSpan.FromHours(EndsInHours).TotalMilliseconds,
            eventName = Name ?? "",
            eventSkin = Skin ?? "",
            eventType = Type,
            maxProgress = MaxProgress,
            maxFails = MaxFails,
            specialCardSpellType = (int)SpecialCard,
        };
        settings.prices.AddRange(TicketPrice.Select(Gems));
        settings.chestRewards.AddRange(Rewards.Select(reward => reward.ToProto()));
        settings.extraLifePrices.AddRange(Rewards.Select(reward => Gems(reward.GemsForExtraLife)));
        settings.milestoneRewards.AddRange(MilestoneRewards.Select(reward => reward.ToProto()));
        return settings;
    }

    private static CurrencyTransaction Gems(int amount) => new() { hardCurrency = amount };
}
