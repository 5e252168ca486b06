namespace Gloamcraft.Battle;

/// <summary>Records packed together, each found by the path it was packed under.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class ResourceSystemImmitation
{
    [Streamed] private List<SerializableSettings>? packedSettings = new();
    private Dictionary<string, SerializableSettings>? unpackedData;

    public List<SerializableSettings>? PackedSettings => packedSettings;

    public void PackSettings(string path, SerializableSettings settings)
    {
        settings.OriginalPath = path;
        (packedSettings ??= new()).Add(settings);
    }

    /// <summary>
    /// The record with this path, or null. If several were packed under the same path, the last one is returned.
    /// </summary>
    public SerializableSettings? GetSettings(string path)
    {
        if (unpackedData == null)
        {
            unpackedData = new(packedSettings?.Count ?? 0);
            for (var i = 0; i < packedSettings?.Count; i++)
                unpackedData[packedSettings[i].OriginalPath ?? ""] = packedSettings[i];
        }
        return unpackedData.GetValueOrDefault(path);
    }
}
