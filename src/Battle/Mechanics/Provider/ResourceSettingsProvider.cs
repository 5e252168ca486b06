using System.Globalization;

namespace Gloamcraft.Battle;

/// <summary>Reads records through one loading function, by default that of the loaded game mechanics.</summary>
public class ResourceSettingsProvider : SettingsProvider
{
    public const string Root = "GameMechanics/";
    private const string CardRecordSuffix = "SpellSettings";

    private readonly DataAssetContainer container;

    public ResourceSettingsProvider() : this(LoadFromMechanics)
    {
    }

    /// <summary><paramref name="load"/> takes the full path of a record and returns the record or null.</summary>
    public ResourceSettingsProvider(Func<string, BaseMechanicsSettings?> load) => container = new DataAssetContainer(Root, load);

    public override T? GetSettings<T>(string path) where T : class
    {
        lock (gate)
            return container.GetInstance<T>(path);
    }

    public override void Clear()
    {
        lock (gate)
        {
            base.Clear();
            container.Clear();
        }
    }

    protected override SpellSettings? GetSpellSettings(SpellType type, LevelInfo level)
    {
        var name = type.ToStringLookup();
        try
        {
            if (container.Load<SpellSettings>(Path(SpellSettingsPath, name + CardRecordSuffix)) is not { } settings)
                return null;
            // The loaded record is used for the base level. Every other level gets its own copy.
            if (level.Level != 0 || level.SubLevel != 0)
                settings = RecordCopy.Of(settings);
            settings.SpellType = type;
            settings.LevelInfo = level;
            return settings;
        }
        catch (Exception e)
        {
            throw new InvalidOperationException(
                string.Create(
                    CultureInfo.InvariantCulture, $"Failed fetching spell settings from cache for {name} power level {e}"), e);
        }
    }

    protected override CreepMechanicsSettings? Get(UnitType type)
    {
        var path = Path(UnitSettingsPath, type.ToStringLookup() + "UnitSettings");
        var settings = container.Load<CreepMechanicsSettings>(path);
        if (settings == null)
            EngineLog.Info("Not found: " + Root + path);
        return settings;
    }

    protected override ChestContentSettings? Get(ChestType type) =>
        container.Load<ChestContentSettings>(Path(ChestContentSettingsPath, type + "Settings"));

    /// <summary>
    /// A missing card record is not an error, because some card types have none and callers ask for every type.
    /// </summary>
    private static BaseMechanicsSettings? LoadFromMechanics(string path) =>
        path.EndsWith(CardRecordSuffix, StringComparison.Ordinal) && SettingsAssetBundleUtilities.Source is { } source
            ? source(path)
            : SettingsAssetBundleUtilities.Load<BaseMechanicsSettings>(path);
}
