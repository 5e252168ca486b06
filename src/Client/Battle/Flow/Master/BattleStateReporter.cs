using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Sends the state hashes of the current battle to the server, and uploads the state when the hashes differ.</summary>
internal sealed class BattleStateReporter(BattleMaster master) : IBattleStateHost
{
    public BattleSimulator Simulator => master.Simulator!;
    public bool IsOutOfSync => master.IsOutOfSync;
    public string? CurrentUser => master.UserPlayer?.Name;
    public string AppVersion => VersionManager.Instance.GetCurrentVersion();
    public string PersistentDataFolder => Host.Options.DataFolder;

    public void SendHash(SaveTickHashRequest request) =>
        BattleTransport.Send(UdpMessages.SaveTickHash, Handlers.SaveTickHash, request);

    public void UploadDump(string battleId, string? leftUserName, string? rightUserName, string tick, string data) =>
        OOSDataUploader.UploadData(battleId, CurrentUser, AppVersion, leftUserName, rightUserName, tick, data);
}
