using System.Globalization;
using System.Linq;
using System.Security.Cryptography;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Checks who a player is, registers new ones, and hands over the player's whole state.</summary>
internal sealed class WorldLogin() : Operation<GWLoginRequest, GWLoginResponse>(HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER)
{
    private const int LongestName = 20;
    private const string DefaultName = "Wizard";

    private static readonly Serializer codec = new();

    protected override GWLoginResponse? Answer(GWLoginRequest request, ClientSession client)
    {
        if (request.loginInfo is not { snType: not SocialNetworkType.UNDEFINED_SN_TYPE, snId.Length: > 0 and <= Accounts.LongestName } identity || client.Player != null)
            return null;
        var server = client.Server;
        // Two logins of one new identity at the same time must not make two accounts.
        lock (server.Accounts)
        {
            var account = server.Accounts.Find(identity);
            bool isNew = account == null;
            if (isNew && identity.snType == SocialNetworkType.VORHALE_LOGIN_ID || !isNew && !server.Accounts.IsProven(identity, account!.Id))
                return Refuse(identity.snType == SocialNetworkType.VORHALE_LOGIN_ID
                    ? GWLoginStatus.VORHALE_LOGIN_ID_VALIDATION_FAILED
                    : GWLoginStatus.LOGIN_FAILED);
            if (isNew && !server.World.AcceptsRegistrations)
                return Refuse(GWLoginStatus.REGISTRATIONS_CLOSED);
            if (account is { IsBanned: true })
                return Refuse(GWLoginStatus.USER_BANNED);
            account ??= server.Accounts.Register(identity, ChangeLanguage.IsCode(request.languageCode) ? request.languageCode! : "", server.Now);
            var game = request.customPayload == null ? new WizardLoginRequest() : codec.Deserialize<WizardLoginRequest>(request.customPayload);
            var player = server.World.FindOrCreate(account.Id, NameFor(game.username));
            lock (player)
                return Enter(request, client, account, player, isNew);
        }
    }

    private static GWLoginResponse Enter(GWLoginRequest request, ClientSession client, Account account, Player player, bool isNew)
    {
        if (player.IsOnline)
        {
            if (!request.forceLogin)
                return Refuse(GWLoginStatus.PREVIOUS_SESSION_ACTIVE);
            player.Session!.Close();
        }
        player.Session = client;
        player.Secret = BitConverter.ToInt64(RandomNumberGenerator.GetBytes(sizeof(long)));
        player.Availability = AvailabilityStatus.Available;
        client.Player = player;
        client.Ended += () => Leave(player, client);
        client.AfterAnswer(() => client.Push(MessageCodeZL.WALLET_BROADCAST, player.Wallet));

        var server = client.Server;
        var identity = request.loginInfo!;
        var answer = new GWLoginResponse
        {
            status = isNew ? GWLoginStatus.REGISTRATION_SUCCESS : GWLoginStatus.LOGIN_SUCCESS,
            loginId = account.Id,
            registrationTime = account.Registered,
            languageCode = account.Language,
            customPayload = codec.Serialize(StateFor(player, server)),
        };
        answer.loginInfoList.Add(new SocialNetworkLoginInfo
        {
            snType = SocialNetworkType.VORHALE_LOGIN_ID,
            snId = account.Id.ToString(CultureInfo.InvariantCulture),
            // Whoever came with a proof keeps it: a new one might get lost with this answer.
            validationData = identity.snType == SocialNetworkType.VORHALE_LOGIN_ID ? identity.validationData : server.Accounts.IssueProof(account.Id),
        });
        answer.loginInfoList.AddRange(server.Accounts.IdentitiesOf(account.Id));
        return answer;
    }

    private static WizardLoginResponse StateFor(Player player, GameServer server)
    {
        var state = (WizardLoginResponse)codec.DeepClone(player.State);
        state.secret = player.Secret;
        state.minimalVersion = server.MinimalVersion;
        state.gameMechanicsVersion = server.MechanicsVersion;
        state.activeBattle = server.Battles.ActiveBattleOf(player.Id)?.Info.id ?? "";
        state.battleHistory.AddRange(BattleResults.HistoryOf(server, player.Id, 0));
        return state;
    }

    private static void Leave(Player player, ClientSession client)
    {
        lock (player)
        {
            if (player.Session != client)
                return;
            player.Session = null;
            player.Availability = AvailabilityStatus.Offline;
        }
    }

    private static GWLoginResponse Refuse(GWLoginStatus status) => new() { status = status };

    private static string NameFor(string? proposed)
    {
        string name = new((proposed ?? "").Where(sign => !char.IsControl(sign)).Take(LongestName).ToArray());
        return string.IsNullOrWhiteSpace(name) ? DefaultName : name;
    }
}
