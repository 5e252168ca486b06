using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// One of two whole programs at a server that runs longer than they do. They synchronise through files in a shared folder.
/// </summary>
/// <param name="Part">0 or 1.</param>
public sealed record ProgramPair(string Address, string Folder, int Part)
{
    private static readonly TimeSpan ToTheUsualDate = PlayOptions.SaturdayNoon - DateTime.UtcNow;

    /// <summary>
    /// Runs both programs. Then the server is restarted, and after a new login each program must see what it returned at its end.
    /// </summary>
    /// <param name="prepare">Runs before the two programs start for the first time.</param>
    public static void Perform(
        Func<ProgramPair, Task<string>> part, Func<ProgramPair, Task<string>> look, Action<GameServer>? prepare = null)
    {
        var folder = Directory.CreateTempSubdirectory("pair-");
        var before = Both(folder, part, prepare: prepare);
        Assert.Equal(before, Both(folder, look));
        folder.Delete(recursive: true);
    }

    /// <summary>Starts a server with the data in the folder, and runs both programs.</summary>
    /// <param name="date">The date at the server's start, or null for the usual one.</param>
    /// <param name="prepare">Runs before the two programs start.</param>
    public static string[] Both(
        DirectoryInfo folder, Func<ProgramPair, Task<string>> action, DateTime? date = null, Action<GameServer>? prepare = null)
    {
        var options = LocalServer.Options() with { MakesVeterans = true, DataFile = Path.Combine(folder.FullName, "server.db") };
        options.Mechanics!.MatchMakingSettings!.waitingBotOn = false;
        using var server = GameServer.Start(options with { Time = new ShiftedTime(date - DateTime.UtcNow ?? ToTheUsualDate) });
        prepare?.Invoke(server);
        var pair = new ProgramPair(new Uri(server.SettingsUrl).Authority, folder.FullName, 0);
        Task<string>[] parts = [action(pair), action(pair with { Part = 1 })];
        // Wait for the program that ends first. If it fails, its error is the cause, and the other one only times out.
        Task.WhenAny(parts).Result.GetAwaiter().GetResult();
        return Task.WhenAll(parts).GetAwaiter().GetResult();
    }

    /// <summary>Returns all that a client knows about its guild, sorted so that the order of messages does not matter.</summary>
    public static string GuildView() => GuildsModel.Instance is not { MyGuild: { } guild } guilds ? "no guild" : string.Join('\n',
    [
        guild.ToPrettyString(),
        .. guilds.Members!.Select(member => $"{member.userId} {member.userInfo!.name} {member.role} {member.cardsDonated}")
            .Order(),
        .. guilds.JoinRequests!.Select(request => $"{request.userId} applies").Order(),
    ]);

    public Play Start() => Play.Start(new PlayOptions
    {
        Server = Address,
        DataFolder = Directory.CreateDirectory(Path.Combine(Folder, $"player{Part}")).FullName,
        Pictures = false,
    }).Wait("Battle");

    /// <summary>Waits until both programs have reached this step and see the same.</summary>
    public void Agree(Play play, string step, Func<string> view)
    {
        play.Until(() => Exchange(step, view()) == view(), $"agreement after '{step}'");
        Meet(play, step + " agreed");
    }

    /// <summary>Waits until both programs have reached this step. Returns the other one's message.</summary>
    public string Meet(Play play, string step, string word = "")
    {
        string? answer = null;
        play.Until(() => (answer = Exchange(step, word)) != null, $"the other player at '{step}'", 3 * Play.Patience);
        return answer!;
    }

    private string? Exchange(string step, string word)
    {
        var mine = Path.Combine(Folder, $"{step} {Part}");
        var others = Path.Combine(Folder, $"{step} {1 - Part}");
        // Rename the finished file, so that the other program never reads an incomplete one.
        File.WriteAllText(mine + " new", word);
        File.Move(mine + " new", mine, overwrite: true);
        return File.Exists(others) ? File.ReadAllText(others) : null;
    }

    private sealed class ShiftedTime(TimeSpan shift) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + shift;
    }
}
