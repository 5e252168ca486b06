using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Requests rewards and progress from the server, and updates the models accordingly. A server without cheats refuses.
/// </summary>
public static class Cheats
{
    public const float MinutesBeyondAnyChest = 99999;

    private const double SecondsUntilLogout = 3;

    private static IEnumerable<SpellSettings> AvailableCards =>
        CardData.Instance.AllSpells.Select(card => SpellTypeUtil.SpellSettings(card)!).Where(card => card.AvailableToUser);

    /// <summary>The response has no status, so the request always counts as successful.</summary>
    public static void Grant(GiveMeOrbsRequest request, Action<GiveMeOrbsResponse>? onAnswer = null) =>
        Handlers.GiveMeFreeOrbs.Ask(request, answer =>
            onAnswer?.Invoke(answer));

    /// <summary>
    /// The number of milliseconds to subtract from a timer. 0 seconds means that the timer ends. This is sent as a negative
    /// number, because 0 would mean no request.
    /// </summary>
    public static long TimerCut(int seconds) => seconds == 0 ? -1000 : seconds * 1000L;

    public static void AwardChest(ChestType type) => Grant(
        new() { chestsToAward = { type } }, _ =>
            MainThreadInvoker.InvokeOnNextUpdate(() => ChestModel.Instance.GiveMeFreeChest(type)));

    public static void ShortenFreeGiftTimer(long milliseconds) =>
        Grant(new() { reduceFreeGiftTimer = milliseconds }, _ => FreeGiftModel.Instance.ReduceTimer(milliseconds));

    public static void ShortenChestTimer(float minutes) =>
        Grant(new() { reduceOpeningChestTimer = (long)(minutes * 60_000f) }, _ =>
            ChestModel.Instance.ReduceOpeningChestTimer(minutes));

    public static void UnlockCards(int amountPerSpell) => Unlock(_ => amountPerSpell, autoLevelUp: false);

    public static void UnlockAllCards(int commonLevel, int rareLevel, int epicLevel, int legendaryLevel) => Unlock(
        card => GetNumCardsForBigUpgrade(card.SpellType, card.Rarity switch
        {
            CardRarity.Rare => rareLevel,
            CardRarity.Epic => epicLevel,
            CardRarity.Legendary => legendaryLevel,
            _ => commonLevel,
        }),
        autoLevelUp: true);

    /// <summary>The number of copies needed to upgrade a card from the first level to the given one, as displayed.</summary>
    public static int GetNumCardsForBigUpgrade(SpellType spellType, int level) =>
        Enumerable.Range(0, Math.Max(0, level - 1)).Sum(from => new SpellDefinition(spellType, from, 0).NextBigUpgrade.Cards);

    /// <summary>Gives a new account the progress of an experienced player. This is visible after the next login.</summary>
    public static void DoUnlockingStuff()
    {
        var start = ClientSettingsProvider.ProductionSettings!;
        Grant(new() { rating = start.StartingRating }, _ =>
        {
            Grant(new()
            {
                chestType = start.ChestType,
                count = Enumerable.Range(1, Math.Max(0, start.TargetLevel)).Sum(level =>
                    start.NumberOfChestsPerLevel.GetValue(level, 0)),
                experience = Game.Settings.LevelSettings!.ExperienceNeededForLevelUp(start.TargetLevel - 1),
                upgradeCards = true,
            });
            NTimer.Start(SecondsUntilLogout, () => NavigationZL.Instance.Logout(deleteStorageKey: false, deleteKeychain: false));
        });
    }

    private static void Unlock(Func<SpellSettings, int> copies, bool autoLevelUp) => InventoryModel.UnlockSpells(
        [.. AvailableCards.Select(card => new UserCardInfo { spellType = (int)card.SpellType, count = copies(card) })],
        autoLevelUp);
}
