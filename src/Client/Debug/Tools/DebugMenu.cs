namespace Gloamcraft.Client;

/// <summary>
/// Gives access to the debug tools if the server allows cheats. F1 then opens and closes the console on any screen. After the
/// command HideUI, F1 shows the GUI again.
/// </summary>
public sealed class DebugMenu : SceneBehaviourExtender
{
    private static readonly Lazy<CommandHost> Host =
        new(() => new([.. typeof(CommandHost).Assembly.GetTypes(), .. typeof(DebugMenu).Assembly.GetTypes()]));

    public static bool IsOn => OptionalModulesSettingsZL.Instance is { EnableDebugMenu: true };

    public static CommandHost Commands => IsOn ? Host.Value : throw new InvalidOperationException("The debug menu is off.");

    /// <summary>It is created before the settings are loaded, so it checks them only when the key is pressed.</summary>
    [ExecuteOnAppInitialization(400)]
    public static void Install()
    {
        if (SceneObject.FindComponent<DebugMenu>() is null)
            KeepAlive(new SceneObject(nameof(DebugMenu)).AddComponent<DebugMenu>().SceneObject);
    }

    protected override void EngineGuiEvent(GuiEvent happened)
    {
        if (happened is not { Type: GuiEventType.KeyDown, KeyCode: KeyCode.F1 } || !IsOn)
            return;
        if (DefaultCommands.IsUIHidden)
            DefaultCommands.ShowUI();
        else if (SceneObject.FindComponent<GameConsolePopup>() is { } console)
            console.Close(forceClose: true);
        else
            GameConsolePopup.Show();
    }
}
