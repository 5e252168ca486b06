using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

// Commands for the player's possessions. Some are granted by the server, others only change the client.
public static partial class UICommands
{
    private const long LongerThanAnyGift = 600_000_000;

    [ExecutableCommand]
    public static void AddXpOnClient(int amount) => UserModel.Instance.AddExperienceOnClient(amount);

    [ExecutableCommand]
    public static void GiveXP(int experience)
    {
        AddXpOnClient(experience);
        Cheats.Grant(new() { experience = experience });
    }

    /// <summary>The client shows the new rating after the next login.</summary>
    [ExecutableCommand]
    public static void GiveRating(int amount) => Cheats.Grant(new() { rating = amount });

    [ExecutableCommand]
    public static void AddWoodenChest() => Cheats.AwardChest(ChestType.WoodenChest);

    [ExecutableCommand]
    public static void AddSilverChest() => Cheats.AwardChest(ChestType.SilverChest);

    [ExecutableCommand]
    public static void AddGoldChest() => Cheats.AwardChest(ChestType.GoldChest);

    [ExecutableCommand]
    public static void AddPlatinumChest() => Cheats.AwardChest(ChestType.PlatinumChest);

    [ExecutableCommand]
    public static void GiveFreeGift() => Cheats.ShortenFreeGiftTimer(LongerThanAnyGift);

    [ExecutableCommand]
    public static void ReduceOpeningChestTimer() => Cheats.ShortenChestTimer(Cheats.MinutesBeyondAnyChest);

    [ExecutableCommand]
    public static void GiveGold(int amount) => WalletModel.Instance.Give(CurrencyType.Soft, amount, ReasonType.Cheater, null);

    [ExecutableCommand]
    public static void GiveGems(int amount) => WalletModel.Instance.Give(CurrencyType.Hard, amount, ReasonType.Cheater, null);

    /// <summary>The server is not informed.</summary>
    [ExecutableCommand]
    public static void GiveChest()
    {
        const int Level = 2;
        var chests = ChestModel.Instance;
        if (!chests.ChestStockFull)
        {
            chests.AddChest(ChestUtil.CreateChestInfo(ChestType.SilverChest, Level, ChestInfo.ChestState.ClosedChest), Level,
                chests.GetFreeSlotIndex());
        }
    }

    [ExecutableCommand]
    public static void UnlockAllSpells() => Cheats.UnlockCards(1);

    [ExecutableCommand]
    public static void SuperUnlockAllSpells() => Cheats.UnlockCards(50);
}
