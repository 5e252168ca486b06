using System.Collections.Concurrent;
using System.Globalization;

namespace Gloamcraft.Battle;

/// <summary>
/// Finds game-mechanics records and caches them. Battles on several threads share one provider, so its caches are
/// thread-safe. The records are shared too and must not be modified.
/// </summary>
public abstract partial class SettingsProvider
{
    public static bool UseResourceProviderAsDefault = true;

    private static readonly ConcurrentDictionary<(string Pattern, string Key), string> Paths = new();

    [ThreadStatic] private static SettingsProvider? providerOfThisThread;
    private static SettingsProvider? defaultProvider;

    protected readonly object gate = new();
    private readonly SettingsWithLevelCache<SpellSettings> spellSettingsCache = new();
    private readonly Dictionary<UnitType, CreepMechanicsSettings> unitSettingsCache = new();
    private readonly Dictionary<ChestType, ChestContentSettings> chestTypeSettingsCache = new();

    /// <summary>Units created from these records only to answer questions. They never take part in a battle.</summary>
    internal readonly ConcurrentDictionary<int, Creep> UnitPrototypes = new();

    private GeneralBattleSettings? generalBattleSettings;
    private SpellUpgradeSettings? spellUpgradeSettings;

    /// <summary>The provider set for this thread, or else the program's default.</summary>
    public static SettingsProvider DefaultProvider
    {
        get => providerOfThisThread ?? (defaultProvider ??= UseResourceProviderAsDefault
            ? new ResourceSettingsProvider()
            : throw new InvalidOperationException("No game mechanics are loaded."));
        set => defaultProvider = value;
    }

    /// <summary>Lets a battle or a test on this thread use different records from the rest of the program.</summary>
    /// <returns>The provider that the thread used before.</returns>
    public static SettingsProvider? UseOnThisThread(SettingsProvider? provider)
    {
        var former = providerOfThisThread;
        providerOfThisThread = provider;
        return former;
    }

    protected virtual CreepMechanicsSettings? Get(UnitType type) => null;

    protected virtual ChestContentSettings? Get(ChestType type) => null;

    /// <summary>The record with this path below the root of the mechanics, or null.</summary>
    public abstract T? GetSettings<T>(string path) where T : BaseMechanicsSettings;

    protected virtual SpellSettings? GetSpellSettings(SpellType type, LevelInfo level) => null;

    /// <summary>The record of a card at a level, or null if the card has none. All callers get the same object.</summary>
    public virtual SpellSettings? SpellSettingFor(SpellType type, LevelInfo level)
    {
        if (type == SpellType.Undefined)
            return null;
        try
        {
            if (!SpellTypeUtil.ExistsInEnum((int)type))
                return null;
            lock (gate)
            {
                var settings = spellSettingsCache.Get((int)type, level.LevelHash);
                if (settings != null)
                {
                    settings.LevelInfo = level;
                    return settings;
                }
                settings = GetSpellSettings(type, level);
                if (settings == null)
                    return null;
                settings.LevelInfo = level;
                spellSettingsCache.Add((int)type, level.LevelHash, settings);
                return settings;
            }
        }
        catch (Exception)
        {
            // A card whose record cannot be loaded is treated as a card without a record.
            return null;
        }
    }

    public virtual CreepMechanicsSettings? GetUnitSetting(UnitType type)
    {
        lock (gate)
        {
            if (unitSettingsCache.TryGetValue(type, out var cached))
                return cached;
            var settings = Get(type);
            if (settings == null)
                return null;
            settings.UnitType = type;
            return unitSettingsCache[type] = settings;
        }
    }

    public virtual ChestContentSettings? GetChestContentSettings(ChestType type)
    {
        lock (gate)
        {
            if (chestTypeSettingsCache.TryGetValue(type, out var cached))
                return cached;
            var settings = Get(type);
            if (settings == null)
                return null;
            settings.ChestType = type;
            return chestTypeSettingsCache[type] = settings;
        }
    }

    public T? LoadBattleSettings<T>(string name) where T : BattleMechanicsSettings =>
        GetSettings<T>(Path(BattleSettingsPath, name));

    public void ResetSpellData()
    {
        lock (gate)
            spellSettingsCache.Clear();
    }

    public virtual void Clear()
    {
        lock (gate)
        {
            spellSettingsCache.Clear();
            unitSettingsCache.Clear();
            chestTypeSettingsCache.Clear();
            generalBattleSettings = null;
            spellUpgradeSettings = null;
        }
        UnitPrototypes.Clear();
    }

    /// <summary>The path is cached for each record, so that repeated calls do not allocate.</summary>
    protected static string Path(string pattern, string key) =>
        Paths.GetOrAdd((pattern, key), static parts => string.Format(CultureInfo.InvariantCulture, parts.Pattern, parts.Key));
}
