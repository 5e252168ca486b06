using System.Linq;
using System.Net;
using System.Net.Http;
using System.Net.Sockets;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>A validator with the game's records on a free port, and its client.</summary>
internal sealed class TestValidator : IDisposable
{
    private readonly Serializer codec = new();
    private readonly HttpClient caller = new();
    private readonly int port = FreePort();
    private readonly BattleValidator validator;

    public TestValidator() =>
        validator = new BattleValidator(LocalServer.Options().Mechanics!, IPAddress.Loopback, port, static _ => { });

    /// <summary>The recording of a battle in which the left side surrenders.</summary>
    public static GetReplayResponse Surrender(int atTick)
    {
        var side = ClientSettingsProvider.PracticeSettings!.BuildOpponent(1, 0, MetaDeckType.CatapultDeck);
        var recording =
            new GetReplayResponse { battleHistoryInfo = new() { battleId = "given up", leftPlayer = side, rightPlayer = side } };
        recording.allTicks.AddRange(
            Enumerable.Range(0, atTick + 1).Select(i => new RemoteTick { time = i * Tick.LockStepTickSize }));
        recording.allTicks[^1].userSurrendered = CreepOwner.LeftPlayer;
        return recording;
    }

    public SimulateBattleOutcomeResponse Ask(GetReplayResponse recording)
    {
        var battle = recording.battleHistoryInfo!;
        var request = new SimulateBattleOutcomeRequest
        {
            battleInfo =
                new BattleInfo { id = battle.battleId, leftPlayer = battle.leftPlayer, rightPlayer = battle.rightPlayer },
        };
        request.ticks.AddRange(recording.allTicks);
        return codec.Deserialize<SimulateBattleOutcomeResponse>(Post(codec.Serialize(request)));
    }

    public byte[] Post(byte[] body)
    {
        using var answer = caller.PostAsync(validator.Url, new ByteArrayContent(body)).Result.EnsureSuccessStatusCode();
        return answer.Content.ReadAsByteArrayAsync().Result;
    }

    public void HangUpHalfWay()
    {
        using var line = new TcpClient("127.0.0.1", port);
        line.GetStream().Write("POST /validator/getOutcome/ HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Length: 900\r\n\r\nhalf"u8);
    }

    public void Dispose()
    {
        caller.Dispose();
        validator.Dispose();
    }

    private static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
