using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using static Gloamcraft.Game.Tests.Trial;

namespace Gloamcraft.Game.Tests;

internal static partial class Trials
{
    private static QualitySetup Applied => QualityController.Instance.AppliedSettings;

    private static string ShaderKeywords => ShaderVariantManager.Instance.GetAppliedShaderKeywords();

    /// <summary>Commands that work on every screen.</summary>
    public static Trial[] General =>
    [
        Says("Nonsense 1", "^ERROR: There is no command 'Nonsense'.$"),
        Says("givegold", "^ERROR: It goes: GiveGold <amount>$"),
        Says("GiveGold much", "^ERROR: <amount> must be a whole number, not 'much': GiveGold <amount>$"),
        Says("UnlockSpell 9999", "^ERROR: <name> must be a name of SpellType"),
        Says("GetSpellsArray", "Meteor, "), Says("ArrayAccess $ 0", "^Undefined$"),
        Says("GetSpellsArray", "Meteor, "), Says("ArrayAccess $ 99999", "^ERROR: IndexOutOfRange.*$"),
        Says("ArrayLength $", @"^\d+$"),
        Says("RandomRange 2 3", "^2"), Says("GetRandomSpell", @"^\w+$"), Says("String.Format_1 \"a {0}\" b", "^a b$"),
        Says("String.Format_2 {1}{0} $ c", "^ca b$"), Says("String.Format_3 {2}{1}{0} a b c", "^cba$"),
        new("HideUI", (play, _) => !play.Sees("Plate")), Shows("ShowUI", "Plate"),
        Says("GetScreenSize", "^1422x800\n$"), Says("GetScreenProperties", "800"), Says("PrintBuildInformation", @"\w"),
        Makes("SetScreenResolution 1280 800", () => Screen.Width == 1280),
        Makes("SetScreenResolution 1422 800", () => Screen.Width == 1422),
        Says("CreateSceneObject Probe", "^Probe$"),
        Makes("AddComponent Probe Gloamcraft.Framework.FPSCounter", Exists<FPSCounter>),
        Says("AddComponent Nobody Nothing", "^ERROR: Game object by the name Nobody not found.$"),
        Makes("MoveSceneObject /Probe 1 2 3", () => SceneObject.Find("Probe")!.Transform.Position.z == 3),
        Says("DumpSceneObject Probe", @"(?s)^={29}\s+Probe.*Transform.*UpdateInterval: 1"),
        Says("DumpFields Gloamcraft.Framework.FPSCounter", "timeleft"),
        Makes("SceneSerialization.Serialize", () =>
            File.Exists("scene.json") && File.ReadAllText("scene.json").Contains("\"componentType\":\"FPSCounter\"")),
        Makes("RemoveClassFromScene Gloamcraft.Framework.FPSCounter", () => !Exists<FPSCounter>()),
        Says("DeactivateObject probe", "deactivated: 1$"), Says("UtilCommands.ActivateObject probe", "activated: 0$"),
        Says("ActivateObject Pro", "activated: 0$").After(_ => DefaultCommands.ActivateObject("Probe")),
        Says("UtilCommands.DeactivateObject Probe", ": 1$"), Says("ActivateAllObjects", "all 0 objects"),
        Makes("UtilCommands.ActivateAllObjects", () => SceneObject.Find("Probe") != null),
        Says("DeactivateObjectExact Probe", "successfully"), Says("DeactivateObjectExact Probe", "not found!"),
        Says("CaptureScreenshot ../out", "^ERROR: .*plain file name"),
        Says("CaptureCameraScreenshot a Nobody", "^Camera Nobody not found.$"),
        Makes("SetTimeScale 2", () => Clock.Scale == 2), Makes("ResetTimeScale", () => Clock.Scale == 1),
        Makes("SetMaxDeltaSmoothNumber 3", () => EventContext.MaxSmoothingBufferSize == 3),
        Says("GetSmoothingDeltas", @"^[1-9][\d.]* 0 ").After(play => play.Press("600,130").Move("700,130")),
        Changes("CompressPanelDepths Header 900", () => SceneObject.FindComponents<UIPanel>().Sum(panel => panel.depth))
            .After(play => play.Release()),
        Says("CompressPanelDepths Nobody 0", "^ERROR: There is no group"),
        .. Each("Battery.GetBattery{0}", "Level RemainingEnergynWh CapacityInuAh Temperature Voltage",
            line => Says(line, "^-1$")),
        .. Each("Battery.GetBattery{0}", "CurrentInuA CurrentAverageInuA", line => Says(line, "^0$")),
        Says("Battery.GetBatteryLevelDescriptor", "PowerLevel = -1"),
        Logs("GetAtlasUsed GeneralAtlas", "Number of sprites "), Logs("GetAtlasSpriteUsed MenuAtlas", "User sprite name "),
        Logs("RebuildAssetBundleListings", "only in Editor"), Logs("ListAllAssets", "only in Editor"),
        Says("AssetBundleLoadBundle none", "^(True|False)$").After(play => play.Expect("none")),
        Says("ManualStartDownload", "^Everything is downloaded.$"),
        Adds("LoggerChangeLogConfig Probe false true true", 1, () => NLog.Logger.Settings.TagConfigurations.Length),
        Changes("LoggerSaveConfigAsOverride", LoggerCommands.GetOverrideConfig),
        Says("LoggerGetOverrideConfig", "\"Probe\",\\s+\"Info\": false"),
        Changes("LoggerDeleteOverrideConfig", LoggerCommands.GetOverrideConfig),
        Says("LoggerGetOverrideConfig", "doesn't exist"),
        .. Each("Profiler.GetTotal{0}Memory", "Allocated Reserved UnusedReserved", line => Says(line, @"^\d+(\.\d[KMG]| )B$")),
        Changes("GC", () => GC.CollectionCount(2)), Says("Localize debug_logout", "^Log out$"),
        Changes("LocalizationReload", () => RuntimeHelpers.GetHashCode(NLocalization.Instance.DefaultLanguage)),
        Shows("Toast \"Good day\"", "Good day"),
        .. Each("{0}", "FocusGameView LogMemory PopulateAllTokenOffers ClearAllUnfinishedTransactions", DoesNothing),
        DoesNothing("ClearSavedDataForTransaction gems"),
        Changes("SetupAutomatedTests 3 host:1", () => AutomatedTestsConfig.OSAddress),
        Changes("SetupPerDeviceSettings me", () => AutomatedTestsConfig.LoginId),
        Makes("DisableAutomaticSkipTutorials", () => !ClientSettingsProvider.ProductionSettings!.SkipTutorialsWithoutAsking)
            .After(_ => ClientSettingsProvider.ProductionSettings!.SkipTutorialsWithoutAsking = true),
        Changes("SetBattleground Desert", () => ArtSettings.SelectedBattleground),
        Changes("SetUnitSkin Plain", () => ArtSettings.SelectedUnitSkin),
        Changes("SetWizardSkin Other", () => ArtSettings.SelectedWizardSkin),
        Makes("Initialize", () => AudioSystem.IsInitialized).After(_ => AudioSystem.Terminate()),
        Says("ToogleAudioMode", "True").After(play => play.Step(2)),
        Says("ToogleAudioMode", "True").After(play => play.Step(2)),
        Makes("AudioDebuggingEnable", () => AudioSystem.EventLogging),
        Logs("LoggerLogException", "Fatal error found FATAL ERROR 3").After(play => play.Expect("FATAL ERROR")),
    ];

    /// <summary>Commands that need a battleground.</summary>
    public static Trial[] Rendering =>
    [
        Says("SetDebugShader Nothing false", "is unknown"),
        Says("SetDebugShader PBR/Debug/Normals false", "set to PBR/Debug/Normals"),
        .. Each("DebugShader{0}", "Overdraw Reflections ReflectionsPure ReflectionsRead Shadows Normals SpecGloss Specular",
            line =>
            Makes(line, () => Camera.Main!.ReplacementShader?.Name == "PBR/Debug/" + line["DebugShader".Length..])),
        Makes("DebugShaderOff", () => Camera.Main!.ReplacementShader == null),
        Painted("DebugShaderSmoothness 0.25", "_Smoothness"), Painted("DebugShaderReflectivity 0.25", "_Reflectivity"),
        Painted("DebugShaderPropertyFloat _Probe 0.25", "_Probe"),
        Saved("CaptureScreenshot a"), Saved("CaputreScreenshotSize b.PNG 2"), Saved("CaptureMainCameraScreenshot c"),
        Saved("CaptureCameraScreenshot d Eye").After(_ => Camera.Main!.SceneObject.Name = "Eye"),
        .. Each("Quality.Enable{0} false", "Normalmap Reflections BoxCorrection OpticalFlow Specular", line =>
            Makes(line, () => typeof(QualitySetup).GetProperty(line["Quality.Enable".Length..^6])!.GetValue(Applied) is false)),
        Says("GetAppliedShaderKeywords", "SPECULAR_OFF"),
        Changes("Quality.RestoreProperty PBR_USE_LIGHT_SPECULAR", () => ShaderKeywords),
        Changes("Quality.DisableProperty PBR_USE_LIGHT_SPECULAR", () => ShaderKeywords),
        Changes("Quality.ShadowsPcf", () => Applied.RealShadowsVariable).After(_ => QualityController.ShadowsOff()),
        Says("Quality.GetShadows", "RealTime"), Changes("Quality.ShadowsFake", () => Applied.RealShadowsVariable),
        Says("Quality.GetShadows", "Fake"), Changes("Quality.ShadowsOff", () => Applied.RealShadowsVariable),
        Makes("Quality.SetBloom false", () => !Camera.Main!.GetComponent<EngineBloom>()!.EngineEnabled)
            .After(_ => Camera.Main!.SceneObject.AddComponent<EngineBloom>()),
        .. SetAndGet("TextureSize", 1), .. SetAndGet("ShadowTextureSize", 256), .. SetAndGet("MaxLights", 0),
        .. SetAndGet("ObjectDetailReduction", 1), .. SetAndGet("RenderSize", 600),
        Makes("Quality.SetMSAA 0", () => Applied.MSAA == 0), Makes("Quality.SetVsync 0", () => !Quality.VerticalSync),
        Makes("Quality.SetFps 45", () => Clock.TargetFrameRate == 45), Says("Quality.GetScreenInfo", "fps: 45"),
        Changes("Quality.SetBattlRenderSize 799", () => Applied.BattleRenderSize),
        Changes("Quality.SetMainMenuRenderSize 801", () => Applied.MainMenuRenderSize),
        Changes("Quality.SetBattlTargetFps 31", () => Applied.BattleTargetFps),
        Changes("Quality.SetMainMenuTargetFps 31", () => Applied.MainMenuTargetFps),
        Says("Quality.ApplyRenderSettings", "^Target fps set to 31 render size set to 799p$"),
        Says("TurnOffAllEngineLights", "lights disabled"), Says("BatchRoot", "Root batched"),
        Makes("KillAllParticles", () => !Exists<ParticleSystem>()),
    ];

    private static IEnumerable<Trial> Each(string pattern, string names, Func<string, Trial> trial) =>
        names.Split(' ').Select(name => trial(string.Format(pattern, name)));

    private static Trial[] SetAndGet(string name, int value) =>
    [
        Changes($"Quality.Set{name} {value}", () => DebugMenu.Commands.Run($"Quality.Get{name}")),
        Says($"Quality.Get{name}", $"{value}$").After(play => play.Step(0.5)),
    ];

    private static Trial Saved(string line) => new(line, (_, file) => File.Exists(file));

    private static Trial Painted(string line, string property) =>
        Makes(line, () =>
            SceneObject.FindComponents<MeshRenderer>().Exists(body => body.SharedMaterial?.GetFloat(property) == 0.25f));
}
