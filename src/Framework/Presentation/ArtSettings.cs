/*
 * Supplies the names of the battleground and skins in use, read from an asset that holds lists of
 * choices and a default index into each. Initialize copies the default names into static
 * properties, and the three commands overwrite them one at a time. Call Initialize before relying
 * on the names: until it succeeds they are empty unless a command set them, and its success
 * replaces names set earlier.
 */
namespace Gloamcraft.Framework;

/// <summary>The available battlegrounds and skins, and the default ones.</summary>
public sealed class ArtSettingsDataAsset : SingletonDataAssetResources<ArtSettingsDataAsset>
{
    [Authored] private List<string> battlegrounds = [];
    [Authored] private int defaultBattlegroundIndex;
    [Authored] private List<string> unitSkins = [];
    [Authored] private int defaultUnitSkinIndex = 1;
    [Authored] private List<string> wizardSkins = [];
    [Authored] private int defaultWizardSkinIndex;

    public IReadOnlyList<string> Battlegrounds => battlegrounds;
    public int DefaultBattlegroundIndex => defaultBattlegroundIndex;
    public IReadOnlyList<string> UnitSkins => unitSkins;
    public int DefaultUnitSkinIndex => defaultUnitSkinIndex;
    public IReadOnlyList<string> WizardSkins => wizardSkins;
    public int DefaultWizardSkinIndex => defaultWizardSkinIndex;
}

/// <summary>The battleground and skins of this run.</summary>
public static class ArtSettings
{
    public static bool Initialized { get; private set; }
    public static string SelectedBattleground { get; private set; } = "";
    public static string SelectedUnitSkin { get; private set; } = "";
    public static string SelectedWizardSkin { get; private set; } = "";

    /// <summary>
    /// Compares the battleground only, so a changed skin still counts as default. A missing asset
    /// gives false.
    /// </summary>
    public static bool IsDefault =>
        ArtSettingsDataAsset.I is { } asset && SelectedBattleground == asset.Battlegrounds[asset.DefaultBattlegroundIndex];

    /// <summary>Selects the defaults once. If that fails, the next call tries again.</summary>
    public static void Initialize()
    {
        if (Initialized)
            return;
        try
        {
            var asset = ArtSettingsDataAsset.I!;
            SelectedBattleground = asset.Battlegrounds[asset.DefaultBattlegroundIndex];
            SelectedUnitSkin = asset.UnitSkins[asset.DefaultUnitSkinIndex];
            SelectedWizardSkin = asset.WizardSkins[asset.DefaultWizardSkinIndex];
            // Set last, so a failed lookup leaves it false. With a bad unit skin index, the
            // battleground is already assigned but both skins keep their earlier values.
            Initialized = true;
        }
        catch (Exception error)
        {
            EngineLog.Exception("The art settings are faulty.", error);
        }
    }

    /// <summary>
    /// The name isn't checked against the asset's list.
    /// </summary>
    [ExecutableCommand]
    public static void SetBattleground(string name) => SelectedBattleground = name;

    [ExecutableCommand]
    public static void SetUnitSkin(string name) => SelectedUnitSkin = name;

    [ExecutableCommand]
    public static void SetWizardSkin(string name) => SelectedWizardSkin = name;
}
