using System.Collections.Concurrent;
using System.Globalization;

namespace Gloamcraft.Battle;

/// <summary>
/// Answers every question for a game-mechanics record, and keeps what it has found. Battles on several threads share one,
/// so its caches are guarded; the records themselves are shared too and must not be changed.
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

    /// <summary>Units made of these records that only answer questions.</summary>
    internal readonly ConcurrentDictionary<int, Creep> UnitPrototypes = new();

    private GeneralBattleSettings? generalBattleSettings;
    private SpellUpgradeSettings? spellUpgradeSettings;

    /// <summary>The provider of this thread where one was set, else that of the program.</summary>
    public static SettingsProvider DefaultProvider
    {
        get => providerOfThisThread ?? (defaultProvider ??= UseResourceProviderAsDefault
            ? new ResourceSettingsProvider()
            : throw new InvalidOperationException("No game mechanics are loaded."));
        set => defaultProvider = value;
    }

    /// <summary>Lets a battle or a test on this thread read other records than the rest of the program.</summary>
    /// <returns>The one that the thread had before.</returns>
    public static SettingsProvider? UseOnThisThread(SettingsProvider? provider)
    {
        var former = providerOfThisThread;
        providerOfThisThread = provider;
        return former;
    }

    protected virtual CreepMechanicsSettings? Get(UnitType type) => null;

    protected virtual ChestContentSettings? Get(ChestType type) => null;

    /// <summary>The record of a path below the mechanics' root, or none.</summary>
    public abstract T? GetSettings<T>(string path) where T : BaseMechanicsSettings;

    protected virtual SpellSettings? GetSpellSettings(SpellType type, LevelInfo level) => null;

    /// <summary>The card's record at a level: the same object for everyone who asks. Null for a card without one.</summary>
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
            // A card whose record cannot be had counts as a card without a record.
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

    /// <summary>Made once for each record, so that asking again for one allocates nothing.</summary>
    protected static string Path(string pattern, string key) =>
        Paths.GetOrAdd((pattern, key), static parts => string.Format(CultureInfo.InvariantCulture, parts.Pattern, parts.Key));
}
