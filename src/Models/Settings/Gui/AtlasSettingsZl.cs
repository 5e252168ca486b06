namespace Gloamcraft.Models;

/// <summary>The texture atlases of the game. They have one size each and are stored in two folders.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(AtlasSettings))]
public class AtlasSettingsZl : AtlasSettings
{
    /// <summary>Atlases for the first start and the first battles.</summary>
    public static readonly string AtlasesLocationFTUE = "Assets/Resources_FTUE/AssetBundles/Atlases/";
    public static readonly string MaterialLocationFTUE = AtlasesLocationFTUE;

    /// <summary>Atlases for the menus that new players reach later.</summary>
    public static readonly string AtlasesLocationNFTUE = "Assets/Resources_N_FTUE/AssetBundles/Atlases/";
    public static readonly string MaterialLocationNFTUE = AtlasesLocationNFTUE;

    public AtlasSettingsZl()
    {
        AtlasImagesLocation = "GraphicsZL/{0}/{1}px";
        AtlasesList = [];
        foreach (var name in (string[])
            [
                "Cards", "BattleHUD", "BattleAnimations", "Tutorials", "Hint", "General", "WaitingForOpponent",
                "Navigation", "MainMenu",
            ])
        {
            AtlasesList.Add(new AtlasInfo(name, [Existence.Embedded], null, AtlasesLocationFTUE, MaterialLocationFTUE));
        }
        foreach (var name in (string[])["GeneralNFTUE", "BattleHistory", "Community", "Guilds", "Flags"])
            AtlasesList.Add(new AtlasInfo(name, [Existence.Embedded], null, AtlasesLocationNFTUE, MaterialLocationNFTUE));
        AtlasSizes = [800];
        AtlasesLocation = AtlasesLocationNFTUE;
        MaterialLocation = MaterialLocationNFTUE;
        NormalAtlasSuffix = MaterialSuffix = "Atlas";
        ResourcesPath = "Atlases/{0}";
    }

    public override bool ResetReplacementAtlasesBeforeBuild => false;
    public override bool UseBytesFilesForTextures => false;
}
