using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Connects guilds with logins, battles, profiles and the clock.</summary>
[StoredAs("Guilds")]
internal sealed class Guilds : Feature, IListener<BattleSettled>, IListener<ProfileAsked>
{
    private long lastWeek;

    /// <summary>Sends the player's invitations and applications, except those of guilds that no longer exist.</summary>
    public override void Login(Player player, WizardLoginResponse answer)
    {
        var affairs = GuildAffairs.Of(player);
        foreach (var invitation in affairs.Invitations)
        {
            if (Guild.Find(player.Transaction, invitation.Tag) is { } guild)
                answer.clanInvites.Add(guild.Describe(invitation));
        }
        foreach (var (tag, state) in affairs.Applications)
        {
            if (Guild.Find(player.Transaction, tag) is { } guild)
                answer.clanJoinRequests.Add(new UserClanJoinRequestInfo { clan = guild.Info, state = state });
        }
    }

    /// <summary>
    /// Tells the members when the player's name, avatar or level has changed, and when a new day resets the player's donation
    /// points. Clients use these to check the daily limit.
    /// </summary>
    public override long CatchUp(Player player)
    {
        if (string.IsNullOrEmpty(player.Info.clanTag))
            return Never;
        var affairs = GuildAffairs.Of(player);
        var points = affairs.DonationPointsAt(player.Now);
        if (points != affairs.DonationPoints || affairs.KnownAs != GuildAffairs.Appearance.Of(player))
        {
            affairs.DonationPoints = points;
            Guild.Of(player)!.Introduce(player);
        }
        return UnixTime.StartOfNextDay(player.Now);
    }

    public override void Tick(Transaction transaction)
    {
        var week = UnixTime.StartOfWeek(transaction.Now);
        if (week == lastWeek)
            return;
        Guild.All(transaction).ForEach(guild => guild.BeginNextChestIfDue());
        transaction.Afterwards(() => lastWeek = week);
    }

    public void Handle(BattleSettled settled)
    {
        var player = settled.Player;
        if (settled.Battle.type != BattleType.Multiplayer || Guild.Of(player) is not { } guild)
            return;
        guild.Info.battlesPlayed++;
        if (settled.HasWon && guild.Chest.IsRunningAt(player.Now)
            && !Guild.RulesOf(player.Transaction).ChestEventLocked(player.Info.level))
        {
            guild.AddChestPoints(player.Id);
        }
    }

    public void Handle(ProfileAsked asked) => asked.Answer.clanEffort =
        Guild.Of(asked.Player)?.EffortOf(asked.Player) ?? GuildAffairs.Of(asked.Player).FormerEffort ?? new UserClanEffort();
}
