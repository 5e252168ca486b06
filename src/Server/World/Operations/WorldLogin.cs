using System.Globalization;
using System.Security.Cryptography;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Authenticates a player, registers new ones, and returns the player's whole state.</summary>
internal sealed class WorldLogin() : Operation<GWLoginRequest, GWLoginResponse>(HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER)
{
    public override bool IsSlow(object request) =>
        request is GWLoginRequest { loginInfo.snType: not SocialNetworkType.VORHALE_LOGIN_ID };

    /// <summary>
    /// Registers a player and computes the answer to his login, and saves nothing of it. Code is slow when it runs for the first
    /// time, so the first real login is faster afterwards.
    /// </summary>
    internal static void WarmUp(GameServer server) => server.World.Transact(transaction =>
    {
        transaction.Refuse();
        var account = server.Accounts.Register("", transaction.Now);
        server.Codec.Serialize(StateFor(transaction.CreatePlayer(account.Id, ""), 0, server));
        transaction.Save();
    });

    protected override GWLoginResponse? Answer(GWLoginRequest request, ClientSession client)
    {
        if (!Accounts.IsWellFormed(request.loginInfo) || client.PlayerId != 0)
            return null;
        var server = client.Server;
        var identity = request.loginInfo;
        var isOurs = identity.snType == SocialNetworkType.VORHALE_LOGIN_ID;
        var account = server.Accounts.Find(identity);
        if (account == null ? !server.Accounts.MayBeClaimed(identity) : !server.Accounts.IsProven(identity, account.Id))
            return Refusal(isOurs ? GWLoginStatus.VORHALE_LOGIN_ID_VALIDATION_FAILED : GWLoginStatus.LOGIN_FAILED);
        if (account == null && !(server.World.AcceptsRegistrations && client.Caller?.AddressQuota.Registrations.Take() == true))
        {
            if (client.Caller?.AddressQuota.IsFirstRefusal() == true)
                server.Log($"too many new players from {client.Address}, some are refused (see --neighbours)", client.Address);
            return Refusal(GWLoginStatus.REGISTRATIONS_CLOSED);
        }
        if (account is { IsBanned: true })
            return Refusal(GWLoginStatus.USER_BANNED);
        var hash = account == null ? Accounts.HashOf(identity) : null;
        // While the hash was computed, another login may have registered the identity. Then this login has to prove that it owns
        // it.
        return server.World.Transact(
            transaction => server.Accounts.Find(identity)?.Id == account?.Id
                ? Enter(request, client, transaction, account, hash)
                : null, client)
            ?? Answer(request, client);
    }

    private static GWLoginResponse Enter(
        GWLoginRequest request, ClientSession client, Transaction transaction, Account? account, byte[]? hash)
    {
        var server = client.Server;
        var identity = request.loginInfo!;
        var status = account == null ? GWLoginStatus.REGISTRATION_SUCCESS : GWLoginStatus.LOGIN_SUCCESS;
        if (account == null)
        {
            account = server.Accounts.Register(
                ChangeLanguage.IsCode(request.languageCode) ? request.languageCode : "", transaction.Now);
            server.Accounts.Link(identity, hash!, account.Id);
        }
        var device = request.deviceInfo?.deviceId ?? "";
        if (device.Length > Limits.CharactersOfDevice)
            device = device[..Limits.CharactersOfDevice];
        if (!request.forceLogin && server.World.IsOnlineElsewhere(account.Id, device))
            return Refusal(GWLoginStatus.PREVIOUS_SESSION_ACTIVE);
        var game = server.Codec.Deserialize<WizardLoginRequest>(request.customPayload ?? []);
        var player = transaction.Find(account.Id)
            ?? transaction.CreatePlayer(account.Id, PlayerName.Of(game.username, transaction), server.Options.MakesVeterans);
        if (identity.snType == SocialNetworkType.VORHALE_LOGIN_ID)
            server.Accounts.Renew(identity.validationData, account.Id);
        var secret = BitConverter.ToInt64(RandomNumberGenerator.GetBytes(sizeof(long)));
        server.World.Enter(player, new Presence(client, secret, device));
        GuildAffairs.NoteAddress(player, client.Address);
        var answer = new GWLoginResponse
        {
            status = status,
            loginId = account.Id,
            paymentId = transaction.Feature<PretendPurchases>().PaymentIdOf(account.Id),
            trackingId = account.Id.ToString(CultureInfo.InvariantCulture),
            registrationTime = account.Registered,
            languageCode = account.Language,
            customPayload = server.Codec.Serialize(StateFor(player, secret, server)),
        };
        answer.loginInfoList.Add(new SocialNetworkLoginInfo
        {
            snType = SocialNetworkType.VORHALE_LOGIN_ID,
            snId = account.Id.ToString(CultureInfo.InvariantCulture),
            // Clients that logged in with a proof keep it. If it changed, they would be locked out if this answer got lost.
            validationData = identity.snType == SocialNetworkType.VORHALE_LOGIN_ID
                ? identity.validationData
                : server.Accounts.IssueProof(account.Id),
        });
        answer.loginInfoList.AddRange(server.Accounts.IdentitiesOf(account.Id));
        return answer;
    }

    private static WizardLoginResponse StateFor(Player player, long secret, GameServer server)
    {
        player.Push(MessageCodeZL.WALLET_BROADCAST, player.Wallet);
        server.Features.Initialize(player);
        player.Transaction.Raise(new LoggingIn(player));
        server.Features.CatchUp(player);
        var state = (WizardLoginResponse)server.Codec.DeepClone(player.State);
        state.secret = secret;
        state.minimalVersion = server.MinimalVersion;
        state.gameMechanicsVersion = server.MechanicsVersion;
        state.activeBattle = server.Battles.ActiveBattleOf(player.Id)?.Info.id ?? "";
        foreach (var feature in server.Features.All)
            feature.Login(player, state);
        return state;
    }

    private static GWLoginResponse Refusal(GWLoginStatus status) => new() { status = status };
}
