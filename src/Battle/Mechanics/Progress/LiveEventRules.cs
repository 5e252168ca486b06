/*
 * Derives from a live event's state whether a player may enter, fight or buy another life, and
 * what that costs. Nothing is stored here: each answer is computed from the state, its settings
 * and the time passed in, and the settings must be present.
 */
using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>Rules that client and server derive from the state of a player's live event.</summary>
public static class LiveEventRules
{
    extension(LiveEventState state)
    {
        public int Lives => state.settings!.maxFails + (state.hasExtraLife ? 1 : 0);
        public bool IsMaxedOut => state.isActive && state.currentProgress == state.settings!.maxProgress;
        public bool SpentAllNormalLives => state.isActive && state.currentFails >= state.settings!.maxFails;
        // With maxFails 3, the third fail ends the run, but an extra life raises Lives to 4 and
        // the run continues until the fourth.
        public bool MaxFailsReached => state.isActive && state.currentFails >= state.Lives;
        public bool HasSpecialDeck => HasOwnDeck(state.settings!.eventType);
        public CurrencyTransaction EntryPrice => Nearest(state.settings!.prices, state.enterenceCount) ?? new();
        public CurrencyTransaction ExtraLifePrice => Nearest(state.settings!.extraLifePrices, state.currentProgress) ?? new();

        public bool HasBegun(long now) => now >= state.settings!.startTime;

        // The end time itself still belongs to the event.
        public bool HasExpired(long now) => now > state.settings!.endTime;

        public bool CanEnter(long now) => !state.isActive && state.HasBegun(now) && !state.HasExpired(now);

        /// <summary>True when the run is over and only its chest is left to claim.</summary>
        public bool IsFinished(long now) =>
            state.isActive && (state.MaxFailsReached || state.IsMaxedOut || state.HasExpired(now));

        public bool IsDeckComplete(int deckSlots) => !state.HasSpecialDeck || state.deckSpellTypes.Count == deckSlots;

        public bool CanFight(long now, int deckSlots) =>
            state.isActive && !state.IsFinished(now) && state.IsDeckComplete(deckSlots);

        public bool CanBuyExtraLife(long now) => !state.hasExtraLife && state.SpentAllNormalLives && !state.HasExpired(now);

        public LiveEventsChestReward? ChestRewardFor(int progress) => Nearest(state.settings!.chestRewards, progress);
    }

    public static bool HasOwnDeck(LiveEventType type) => type == LiveEventType.CardEvent;

    /// <summary>
    /// An index past the end uses the last row: with three prices, the sixth entry costs the same
    /// as the third. Only an empty list gives null.
    /// </summary>
    private static T? Nearest<T>(List<T> rows, int index)
        where T : class => rows.Count == 0 ? null : rows[Math.Clamp(index, 0, rows.Count - 1)];
}
