using System.Collections.Specialized;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Net;

namespace Gloamcraft.Server;

/// <summary>
/// Collects state dumps of battles that diverged between the players, for the operator. Only the battle's players know its id,
/// and each can send one dump.
/// </summary>
[StoredAs("BattleDumps")]
internal sealed class BattleDumps : Feature, IWebRoute, IListener<SettingsAsked>
{
    private const string Path = "/oos/upload.php";
    private const string Files = "battle-*.txt";

    private static readonly string[] about = ["battleId", "currentUser", "versionName", "leftUsername", "rightUsername", "tick"];

    public int LongestBody => Limits.BytesOfBattleDump;

    private string Folder => Server.Options.DumpFolder;

    public void Handle(SettingsAsked asked)
    {
        if (!asked.IsPayment && Folder.Length > 0)
            asked.Section("Locations")["OutOfSyncUploadUrl"] = Server.WebRoot + Path;
    }

    public bool Serves(string path) => Folder.Length > 0 && path == Path;

    public WebAnswer Answer(WebCall call)
    {
        var form = call.Form;
        if (Server.Battles.Find(form["battleId"]) is not { } battle || battle.TakeDump() is not { } number
            || !MaySend(call.Caller))
        {
            return WebAnswer.Empty(HttpStatusCode.Forbidden);
        }
        lock (about)
            Save($"{battle.Info.id}-{number}", form);
        return WebAnswer.Empty(HttpStatusCode.OK);
    }

    private bool MaySend(string address) => Server.World.Transact(
        transaction => transaction.Feature<InteractionLimits>().Take(Limits.BattleDumpsOfAddress, address));

    private void Save(string name, NameValueCollection form)
    {
        Directory.CreateDirectory(Folder);
        var moment = Server.Options.Time.GetUtcNow().ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture);
        File.WriteAllLines(
            System.IO.Path.Combine(Folder, Files.Replace("*", $"{moment}-{name}")),
            [.. about.Select(field => $"{field}: {form[field]}"), "", form["data"] ?? ""]);
        foreach (var old in Directory.GetFiles(Folder, Files).Order(StringComparer.Ordinal).SkipLast(Limits.BattleDumps))
            File.Delete(old);
    }
}
