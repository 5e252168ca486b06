using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Protocol;

namespace Gloamcraft.Game.Tests;

/// <summary>Steps on the pages for members of a guild.</summary>
internal static class ChatPlay
{
    public static GuildChatScrollableList ChatList => SceneBehaviourProxy.FindObjectsOfType<GuildChatScrollableList>().Single();
    public static List<ChatMessage> Rows => (List<ChatMessage>)ChatList.DataProvider!;

    public static Play Say(this Play play, string line) => play.Tap("Desk/Write").Type(line + "\n");

    public static int CopiesOf(SpellType card) => CardModel.Instance.GetSpellDefintion(card)!.Count;

    public static string Badge(NotificationType type) => GameNotifications.GetNotificationWrapper(type)!.Data() switch
    {
        { HasAmount: false } => "",
        var badge => (badge.SpriteName.Contains("green") ? "green " : "red ") + badge.Amount,
    };

    public static Play RequestCard(this Play play, string name) =>
        play.Tap("Head/Ask").Tap("CardDonationChoosePopup/" + name).Tap("Request").Wait("You ask for " + name);

    /// <summary>Donates a card, and waits until the reward has been counted and the guild's header is visible again.</summary>
    public static Play Donate(this Play play) => play.Tap("Donate").Wait("Wallet/Gold").Gone("Wallet/Gold").Wait("Head/Mine");

    public static Play ClaimGuildChest(this Play play) =>
        play.Wait("Right/Claim!").Tap("Right/Chest").Tap("Treasure").Wait("Wallet/Gold").Reveal()
            .Wait("You have claimed your share. Until the next chest!");
}
