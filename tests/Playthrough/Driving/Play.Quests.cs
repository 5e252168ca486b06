/*
 * Replaces the player's active quests on the server in one transaction. InThePast runs the change
 * and then waits for the client's new login.
 */
using System.Globalization;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>Gives the player chosen quests.</summary>
public sealed partial class Play
{
    [Step("quests ID[:PROGRESS],...", "gives the player these quests, marked as new; or 'none'")]
    public Play GiveQuests(string list) => InThePast(player =>
    {
        var book = new QuestBook(player);
        book.State.activeQuests.Clear();
        foreach (var quest in list == "none" ? [] : list.Split(','))
        {
            var numbers = Array.ConvertAll(quest.Split(':'), number => int.Parse(number, CultureInfo.InvariantCulture));
            // With '3:2,5' quest 3 gets progress 2, and quest 5, which has no second number, gets
            // 0.
            book.HandOut(numbers[0], book.State.activeQuests.Count).progress = numbers is [_, var progress] ? progress : 0;
        }
    });
}
