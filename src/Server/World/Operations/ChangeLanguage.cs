using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ChangeLanguage() : PlayerOperation<ChangeLanguageRequest, SimpleResponse>(Handlers.ChangeLanguage)
{
    public static bool IsCode(string? text) =>
        text is { Length: > 0 and <= Limits.CharactersOfLanguage }
        && text.All(sign => char.IsAsciiLetterOrDigit(sign) || sign is '_' or '-');

    protected override SimpleResponse? Answer(ChangeLanguageRequest request, Player player, Transaction transaction)
    {
        if (!IsCode(request.languageCode))
            return null;
        transaction.Server.Accounts.SetLanguage(player.Id, request.languageCode!);
        transaction.Raise(new LanguageChosen(player));
        return Success;
    }
}
