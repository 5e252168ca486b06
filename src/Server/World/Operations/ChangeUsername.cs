using System.Linq;
using Gloamcraft.Protocol;
using TutorialSettings = Gloamcraft.Battle.TutorialSettings;

namespace Gloamcraft.Server;

internal sealed class ChangeUsername()
    : PlayerOperation<ChangeUsernameRequest, ChangeUsernameResponse>(Handlers.ChangeUsername)
{
    protected override ChangeUsernameResponse Answer(ChangeUsernameRequest request, Player player, Transaction transaction)
    {
        var name = (request.username ?? "").Trim();
        var status = Check(name, transaction.Mechanics.TutorialSettings ?? new TutorialSettings());
        if (status == ChangeUsernameResponse.Status.UsernameOk)
            player.Info.name = name;
        return new ChangeUsernameResponse { status = status };
    }

    private static ChangeUsernameResponse.Status Check(string name, TutorialSettings rules) =>
        name.Length > rules.MaxUsernameLength ? ChangeUsernameResponse.Status.UsernameTooLong
        : name.Length < rules.MinUsernameLength ? ChangeUsernameResponse.Status.UsernameTooShort
        : name.All(PlayerName.Allows) ? ChangeUsernameResponse.Status.UsernameOk
        : ChangeUsernameResponse.Status.UsernameInvalidCharacters;
}
