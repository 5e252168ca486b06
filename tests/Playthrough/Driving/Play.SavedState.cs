/*
 * Writes what the client's models hold to a text file, one line for each fact, and later compares
 * that file with the models. Note and IsAsNoted both take their lines from Belongings, so a
 * changed format there makes older notes differ. Note must have run before, with the same data
 * folder.
 */
using System.IO;
using System.Linq;

namespace Gloamcraft.Playthrough;

/// <summary>Checks that the program shows the same state after a restart or a new login.</summary>
public sealed partial class Play
{
    /// <summary>
    /// To compare after a restart, a script must set PlayOptions.DataFolder, since a temporary
    /// folder is deleted at the end.
    /// </summary>
    private string NoteFile => Path.Combine(DataFolder, "playthrough-note");

    [Step("note", "saves the player's state as the client shows it")]
    public Play Note()
    {
        // Requests that are still on their way could change the state after it was written.
        Settle();
        File.WriteAllLines(NoteFile, Belongings());
        return this;
    }

    [Step("as-noted", "compares the player's state with the saved one, for example after a restart")]
    public Play IsAsNoted()
    {
        string[] noted = File.ReadAllLines(NoteFile), now = [.. Belongings()];
        // Except compares sets, so order and repeated lines do not count. If gold falls from 100
        // to 90 with 5 gems, the report has 'was gold, gems (100, 5)' and 'is  gold, gems (90,
        // 5)'.
        var changes =
            noted.Except(now).Select(line => "was " + line).Concat(now.Except(noted).Select(line => "is  " + line)).ToList();
        return changes.Count == 0 ? this : throw new PlayException($"The state has changed:\n  {string.Join("\n  ", changes)}");
    }

    private static IEnumerable<string> Belongings()
    {
        var info = UserModel.Instance.UserInfo;
        var wallet = WalletModel.Instance;
        var wizards = WizardModel.Instance;
        yield return $"name, avatar, wizard {(info.UserName, info.AvatarId, wizards.ActiveWizardType)}";
        yield return $"level, experience, trophies, arena {(info.Level, info.Experience, info.Rating, info.ArenaLevel)}";
        yield return $"VIP {(info.IsVip, (long)info.VipExpiresAt)}";
        yield return $"gold, gems {(wallet.SoftCurrency.AmountWithReservations, wallet.HardCurrency.AmountWithReservations)}";
        yield return $"deck {string.Join(", ", wizards.GetWizard(wizards.ActiveWizardType)!.CardsReadonly)}";
        yield return $"next gift {(long)FreeGiftModel.Instance.NextFreeGiftRestockTimestamp}";
        yield return $"victory points {VictoryChestModel.Instance.VictoryPoints}";
        foreach (var card in CardModel.Instance.UnlockedCards)
            yield return $"card {(card.SpellType, card.Level, card.SubLevel, card.Count)}";
        foreach (var chest in ChestModel.Instance.BattleChestsInStock.OfType<Protocol.ChestInfo>())
            yield return $"chest {(chest.slot, chest.type, chest.state, chest.openingAt)}";
        foreach (var deal in ShopOffersModel.Instance.GetOffers())
            yield return $"deal {(deal.DealId, deal.NumAvailalbeOrders)}";
    }
}
