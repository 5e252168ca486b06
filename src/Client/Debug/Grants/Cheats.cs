using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Asks the server for what was not earned, and does the same to the models. A server without cheats refuses.</summary>
public static class Cheats
{
    public const float MinutesBeyondAnyChest = 99999;

    private const double SecondsUntilLogout = 3;

    private static IEnumerable<SpellSettings> AvailableCards =>
        CardData.Instance.AllSpells.Select(card => SpellTypeUtil.SpellSettings(card)!).Where(card => card.AvailableToUser);

    /// <summary>The answer has no status: whatever it holds, the grant counts as made.</summary>
    public static void Grant(GiveMeOrbsRequest request, Action<GiveMeOrbsResponse>? onAnswer = null) =>
        Handlers.GiveMeFreeOrbs.Ask(request, answer =>
            onAnswer?.Invoke(answer));

    /// <summary>
    /// The milliseconds to take off a timer. No seconds end it; 0 would be no request, so that is sent as less.
    /// </summary>
    public static long TimerCut(int seconds) => seconds == 0 ? -1000 : seconds * 1000L;

    public static void AwardChest(ChestType type) => Grant(
        new() { chestsToAward = { type } }, _ =>
            MainThreadInvoker.InvokeOnNextUpdate(() => ChestModel.Instance.GiveMeFreeChest(type)));

    public static void HastenFreeGift(long milliseconds) =>
        Grant(new() { reduceFreeGiftTimer = milliseconds }, _ => FreeGiftModel.Instance.ReduceTimer(milliseconds));

    public static void HastenOpeningChest(float minutes) =>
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

    /// <summary>The copies that bring a card from its first level to that one, as it is shown.</summary>
    public static int GetNumCardsForBigUpgrade(SpellType spellType, int level) =>
        Enumerable.Range(0, Math.Max(0, level - 1)).Sum(from => new SpellDefinition(spellType, from, 0).NextBigUpgrade.Cards);

    /// <summary>A fresh account becomes one that has played for a while. The next login shows it.</summary>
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
