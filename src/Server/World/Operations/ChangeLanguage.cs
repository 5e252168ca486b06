using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ChangeLanguage() : PlayerOperation<ChangeLanguageRequest, SimpleResponse>(MessageCodeZL.CHANGE_LANGUAGE)
{
    private const int LongestCode = 16;

    protected override SimpleResponse? Answer(ChangeLanguageRequest request, Player player, GameServer server)
    {
        if (request.languageCode is not { Length: > 0 and <= LongestCode } code || !code.All(sign => char.IsAsciiLetterOrDigit(sign) || sign is '_' or '-'))
            return null;
        server.Accounts.SetLanguage(player.Id, code);
        return Success;
    }
}
