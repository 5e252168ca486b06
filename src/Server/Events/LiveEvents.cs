using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Each player's live event. A player who entered an event keeps it after its end, until its chest is claimed.</summary>
[StoredAs("LiveEvents")]
internal sealed class LiveEvents : Feature, IListener<ArenaChanged>, IListener<BattleArranged>, IListener<BattleSettled>
{
    public static int DeckSlots(Player player) =>
        (player.Transaction.Mechanics.GetSettings<GeneralMechanicsSettings>(nameof(GeneralMechanicsSettings)) ?? new())
        .DeckSlots(player.State.cards.Count);

    public static void Tell(Player player) => player.Push(Handlers.LiveEventBroadcast, player.State.liveEventState ?? new());

    /// <summary>Replaces the player's event. Progress in the former event is lost.</summary>
    public static void Replace(Player player, Protocol.LiveEventSettings? settings) =>
        player.State.liveEventState = settings == null ? null : new LiveEventState { settings = settings };

    /// <summary>
    /// Moves the player to the calendar's event if the former one is over. Returns whether the event has changed.
    /// </summary>
    public static bool FollowCalendar(Player player)
    {
        var held = player.State.liveEventState;
        if (held != null && (held.isActive || !held.HasExpired(player.Now)))
            return false;

        Replace(player, Running(player));
        return player.State.liveEventState != held;
    }

    /// <summary>Returns the calendar's event. Its chests grow with the player's arena, like all chests.</summary>
    public static Protocol.LiveEventSettings? Running(Player player)
    {
        var running = EventCalendar.At(player.Now, player.Transaction.Mechanics);
        foreach (var chest in running?.chestRewards ?? [])
        {
            var factor = Chests.FactorOf(chest.chestType, player.Info.arenaLevel);
            chest.goldAmount *= factor;
            chest.itemsAmount *= factor;
        }
        return running;
    }

    public override long CatchUp(Player player)
    {
        if (FollowCalendar(player) && player.CanReceivePushes)
            Tell(player);
        // An event expires just after its end.
        return player.State.liveEventState is { isActive: false } next ? next.settings!.endTime + 1 : Never;
    }

    /// <summary>Adjusts the event's rewards to the new arena, unless the player has entered the event already.</summary>
    public void Handle(ArenaChanged change)
    {
        var player = change.Player;
        if (player.State.liveEventState is not { isActive: false } next || Running(player) is not { } running
            || running.startTime != next.settings!.startTime)
        {
            return;
        }
        next.settings = running;
        Tell(player);
    }

    public void Handle(BattleArranged arranged)
    {
        var player = arranged.Player;
        var side = arranged.Participant;
        if (arranged.Battle.type != BattleType.LiveEventBattle || player.State.liveEventState is not { isActive: true } run)
            return;

        side.isLiveEventBattle = true;
        side.liveEventBattleCount = run.currentProgress + run.currentFails;
        if (arranged.Battle.rightPlayer is { isBot: true } bot)
        {
            var levelsForWin = player.Transaction.Mechanics.MatchMakingSettings?.botWinLevelIncrement ?? 0;
            Strengthen(bot.wizard!.cards, run.currentProgress * levelsForWin);
            // Beginners can enter too, so the opponents are easy until the first victory.
            if (run.currentProgress == 0)
                bot.difficulty = BotDifficulty.EasyDifficulty;
        }
        if (!run.HasSpecialDeck)
            return;

        // The event's special card may be missing from the player's collection. It is lent without upgrades.
        side.wizard!.cards.Clear();
        side.wizard.cards.AddRange(run.deckSpellTypes.Select(type =>
            player.Card(type) is { } owned
                ? (UserCardInfo)Server.Codec.DeepClone(owned)
                : new UserCardInfo { spellType = type }));
    }

    /// <summary>
    /// Bots get better cards with the player's progress. With a fraction of a level, that fraction of the cards gets one more
    /// level.
    /// </summary>
    private static void Strengthen(List<UserCardInfo> cards, double levels)
    {
        var kinds = cards.GroupBy(card => card.spellType).ToList();
        for (var i = 0; i < kinds.Count; i++)
        {
            var most = SpellTypeUtil.UpgradeTable((SpellType)kinds[i].Key)!.MaxLevel;
            var level = Math.Min(kinds[i].First().level + (int)(levels + i / (double)kinds.Count), most);
            foreach (var copy in kinds[i])
                copy.level = level;
        }
    }

    /// <summary>A battle that began during the event counts, even if the event has ended in the meantime.</summary>
    public void Handle(BattleSettled settled)
    {
        if (settled.Battle.type != BattleType.LiveEventBattle
            || settled.Player.State.liveEventState is not { isActive: true } run || run.IsMaxedOut || run.MaxFailsReached)
        {
            return;
        }

        // Repeated defeats make the next opponents easier, in events as in matches.
        var info = settled.Player.Info;
        if (settled.HasWon)
        {
            run.currentProgress++;
            info.consecutiveLosses = 0;
        }
        else
        {
            run.currentFails++;
            info.consecutiveLosses++;
        }
        Tell(settled.Player);
    }
}
