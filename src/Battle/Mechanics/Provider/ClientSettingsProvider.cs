/*
 * Hands out the client's records through static properties, which ask one shared cache for a
 * record by its type. On a miss the cache loads the record from a path made of the root and the
 * type name, such as GameMechanics/CameraSettings. The general and camera records are also held in
 * static fields here, so a reload has to go through Clear, which empties both layers.
 */
namespace Gloamcraft.Battle;

/// <summary>Records that only the client uses. Each is found by the name of its type.</summary>
public static class ClientSettingsProvider
{
    private static GeneralMechanicsSettings? generalMechanicsSettings;
    private static CameraSettings? cameraSettings;

    /// <summary>
    /// A null result isn't kept by ??=, so while the record is missing each read goes on to the
    /// cache, which remembers the miss.
    /// </summary>
    public static GeneralMechanicsSettings? GeneralSettings =>
        generalMechanicsSettings ??= GetInstance<GeneralMechanicsSettings>();
    public static CameraSettings? CameraSettings => cameraSettings ??= GetInstance<CameraSettings>();
    public static ProductionSettings? ProductionSettings => GetInstance<ProductionSettings>();
    public static TestBattleSettings? TestBattleSettings => GetInstance<TestBattleSettings>();
    public static ChatMechanicsSettings? ChatSettings => GetInstance<ChatMechanicsSettings>();
    public static BotsTestSettings? BotsTestSettings => GetInstance<BotsTestSettings>();
    public static BotSpellSettings? BotSpellSettings => GetInstance<BotSpellSettings>();
    public static HintsSettings? HintsSettings => GetInstance<HintsSettings>();
    public static PracticeSettings? PracticeSettings => GetInstance<PracticeSettings>();
    public static BrainMechanicsSettings? BrainMechanicsSettings => GetInstance<BrainMechanicsSettings>();

    public static T? GetInstance<T>() where T : BaseMechanicsSettings => SettingsCacheByType.Instance.Get<T>();

    public static void Clear()
    {
        // These fields must be reset along with the cache, or the two properties would go on
        // returning the old records.
        generalMechanicsSettings = null;
        cameraSettings = null;
        SettingsCacheByType.Instance.ClearSettings();
    }
}

/// <summary>Caches one record per type, including the result that there is none.</summary>
public sealed class SettingsCacheByType : GenericSingleton<SettingsCacheByType>
{
    private readonly Dictionary<Type, BaseMechanicsSettings?> cache = new();

    private SettingsCacheByType()
    {
    }

    // Locked, because battles on several threads use it too.
    public T? Get<T>() where T : BaseMechanicsSettings
    {
        lock (cache)
        {
            if (!cache.TryGetValue(typeof(T), out var settings))
            {
                settings = SettingsAssetBundleUtilities.Load<T>(ResourceSettingsProvider.Root + typeof(T).Name);
                if (settings == null)
                    EngineLog.Error("Setings not found: " + typeof(T).Name);
                // A null is stored too, so a missing record is looked up and logged once until
                // ClearSettings. Add would throw on a duplicate key, so the lock has to span
                // lookup, load and insertion.
                cache.Add(typeof(T), settings);
            }
            return settings as T;
        }
    }

    public void ClearSettings()
    {
        lock (cache)
            cache.Clear();
    }
}
