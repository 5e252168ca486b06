using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Commands for the account, test battles, time and content.</summary>
public static class UtilCommands
{
    private const string EditorOnly = "This works only in Editor";

    private static readonly DeactivatedObjects deactivatedObjects = new();

    [ExecutableCommand]
    public static void Logout() => LeaveSession(forgetsLogin: true);

    [ExecutableCommand]
    public static void Relogin() => LeaveSession(forgetsLogin: false);

    [ExecutableCommand]
    public static void DeleteUser()
    {
        Handlers.SuicideUser.Ask(new SimpleRequest());
        Logout();
    }

    [ExecutableCommand]
    public static string Login(string name)
    {
        var network =
            AccountManager.Instance.GetSocialNetworkManager((int)SocialNetworkType.USER_PASS) as MagicSocialNetworkManager;
        (network ?? throw new CommandException("This game has no login by name.")).SetUserNameAndPass(name, name);
        return "Logged in as " + name;
    }

    [ExecutableCommand]
    public static string LoginAuto() => Login("t-" + SystemInformation.DeviceId.ToLowerInvariant());

    [ExecutableCommand]
    public static void LoadPractice() => TestBattles.Start(BattleModel.Instance.StartPracticeBattle);

    [ExecutableCommand]
    public static void RunOfflineBattle() => TestBattles.Configured.Run();

    [ExecutableCommand]
    public static void TestAllSpells() => TestBattles.Configured.TestAllSpells();

    [ExecutableCommand]
    public static void TestVFX() => TestBattles.Configured.TestVFX();

    [ExecutableCommand]
    public static void ShowPlayerProfile() => PlayerProfilePopup.Show(scrollToReplays: false);

    [ExecutableCommand]
    public static string DeactivateObject(string name) => deactivatedObjects.Deactivate(name);

    [ExecutableCommand]
    public static string ActivateObject(string name) => deactivatedObjects.Activate(name);

    [ExecutableCommand]
    public static void ActivateAllObjects() => deactivatedObjects.ActivateAll();

    [ExecutableCommand]
    public static void SetTimeScale(float time)
    {
        BattleCommands.RefuseOnline();
        Clock.Scale = time >= 0 ? time : throw new CommandException("Time does not run backwards.");
    }

    [ExecutableCommand]
    public static void ResetTimeScale() => SetTimeScale(1);

    [ExecutableCommand("AssetBundle")]
    public static bool LoadBundle(string name) => AssetBundleManager.LoadBundle(name);

    [ExecutableCommand]
    public static void RebuildAssetBundleListings() => EngineLog.Error(EditorOnly);

    [ExecutableCommand]
    public static void ListAllAssets() => EngineLog.Error(EditorOnly);

    [ExecutableCommand]
    public static void AudioDebuggingEnable() => AudioSystem.FullDebugLogging = AudioSystem.EventLogging = true;

    [ExecutableCommand]
    public static string PrintBuildInformation() => AppInfo.I!.PrintBuildInformation();

    [ExecutableCommand]
    public static string GetAppliedShaderKeywords() => ShaderVariantManager.Instance.GetAppliedShaderKeywords();

    private static void LeaveSession(bool forgetsLogin)
    {
        OptionalModulesSettingsZL.Instance?.SeamlessLoginEnabled = false;
        NavigationZL.Instance.Logout(forgetsLogin, forgetsLogin);
    }
}
