/*
 * Holds a configuration for each tag and answers whether a tag may log. Parse fills the public
 * fields from JSON, and the first lookup builds a dictionary from the array. AddTagConfig marks
 * that dictionary as outdated, but assigning TagConfigurations directly after a lookup doesn't.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Gloamcraft.Base;

/// <summary>Says which tags may log at which level. The public fields are the keys of the JSON configuration.</summary>
public class NLoggerSettings
{
    /// <summary>
    /// The serializer skips fields by default, and the settings consist of fields.
    /// </summary>
    private static readonly JsonSerializerOptions Json = new() { IncludeFields = true };

    [JsonIgnore] private Dictionary<string, LoggerTagConfiguration>? tagConfigurationDictionary;
    [JsonIgnore] private bool initialized;

    public LoggerTagConfiguration[] TagConfigurations = [];
    public bool LogDateAtAppStart;

    public static NLoggerSettings? Parse(string json) => JsonSerializer.Deserialize<NLoggerSettings>(json, Json);

    public void Initialize()
    {
        if (!initialized)
            RebuildDictionary();
    }

    public void AddTagConfig(LoggerTagConfiguration entry)
    {
        TagConfigurations = [.. TagConfigurations, entry];
        initialized = false;
    }

    /// <summary>
    /// A tag without a configuration may log.
    /// </summary>
    public bool CanLogInfo(string tag) => Find(tag)?.Info ?? true;

    public bool CanLogError(string tag) => Find(tag)?.Error ?? true;

    private LoggerTagConfiguration? Find(string tag)
    {
        Initialize();
        return tagConfigurationDictionary!.GetValueOrDefault(tag);
    }

    private void RebuildDictionary()
    {
        var map = new Dictionary<string, LoggerTagConfiguration>();
        // JSON can set the array or a tag to null. If a tag occurs twice, the later entry wins.
        foreach (var entry in TagConfigurations ?? [])
            map[entry.Tag ?? ""] = entry;
        tagConfigurationDictionary = map;
        initialized = true;
    }
}

public class LoggerTagConfiguration
{
    public string Tag = "";
    /// <summary>
    /// Levels missing from the JSON keep these defaults, so an entry only needs to list what it
    /// turns off.
    /// </summary>
    public bool Info = true;
    public bool Warning = true;
    public bool Error = true;
}
