using Gloamcraft.Battle;

namespace Gloamcraft.Models.Tests
{
    /// <summary>Starts the parts of the client that the models need.</summary>
    internal static class ModelsProgram
    {
        public static void Start()
        {
            RegisterContent();
            AppInitializer.EngineRuntimeInitializeOnLoad();
            // The start-up steps can run only once in a process.
            NEngineProxyInitializer.Initialize();
            Toaster.Initialize();
        }

        public static void RegisterContent()
        {
            Content.AddAssembly(typeof(NComponent).Assembly);
            Content.AddAssembly(typeof(BattleSimulator).Assembly);
            Content.AddAssembly(typeof(UserModel).Assembly);
            Content.AddFieldMark(typeof(StreamedAttribute));
            SettingsAssetBundleUtilities.Source ??= Content.Load<BaseMechanicsSettings>;
        }
    }
}

namespace Gloamcraft.Framework.Tests
{
    internal sealed partial class Stage
    {
        private static partial void StartProgram() => Models.Tests.ModelsProgram.Start();
    }
}
