using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using TutorialSettings = Gloamcraft.Battle.TutorialSettings;

namespace Gloamcraft.Server;

/// <summary>
/// Decides which names are allowed. A name must not look like a computer player's, or change the direction of the text around it.
/// </summary>
internal static class PlayerName
{
    private const string Default = "Wizard";

    public static ChangeUsernameResponse.Status Check(string name, SettingsProvider mechanics)
    {
        var rules = mechanics.TutorialSettings ?? new TutorialSettings();
        return name.Length > rules.MaxUsernameLength ? ChangeUsernameResponse.Status.UsernameTooLong
            : name.Length < rules.MinUsernameLength ? ChangeUsernameResponse.Status.UsernameTooShort
            : name.All(StringValidator.IsNameCharacter) ? ChangeUsernameResponse.Status.UsernameOk
            : ChangeUsernameResponse.Status.UsernameInvalidCharacters;
    }

    /// <summary>Removes all characters that are not allowed from the name that a new player has proposed.</summary>
    public static string Of(string? proposed, Transaction transaction)
    {
        var longest = (transaction.Mechanics.TutorialSettings ?? new TutorialSettings()).MaxUsernameLength;
        var name = string.Concat((proposed ?? "").Where(StringValidator.IsNameCharacter)).Trim();
        return name.Length == 0 ? Default : name.Shorten(longest).TrimEnd();
    }
}
