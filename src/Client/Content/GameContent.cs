using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Brings the content reader and the game together: the classes that files name, and the records that battles ask for.</summary>
public static class GameContent
{
    public static void Register()
    {
        Gloamcraft.Platform.Content.AddAssembly(typeof(SettingsProvider).Assembly);
        Gloamcraft.Platform.Content.AddAssembly(typeof(GameContent).Assembly);
        Gloamcraft.Platform.Content.AddFieldMark(typeof(StreamedAttribute));
        SettingsAssetBundleUtilities.Source = Gloamcraft.Platform.Content.Load<BaseMechanicsSettings>;
    }
}
