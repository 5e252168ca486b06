/*
 * Offers console commands that act on the running scene and mostly answer with a short text.
 * Hiding the UI and deactivating objects leave state behind in static members, which the opposite
 * commands use or reset. Invalid sizes and a missing main camera are refused by a
 * CommandException, which CommandHost turns into an error line.
 */
namespace Gloamcraft.Framework;

/// <summary>Commands about the screen, shaders and objects, which work in every game.</summary>
public static class DefaultCommands
{
    /// <summary>
    /// Shared by DeactivateObject, ActivateObject and ActivateAllObjects, so an object that one
    /// command line has switched off can be found by a later one.
    /// </summary>
    private static readonly DeactivatedObjects deactivatedObjects = new();

    /// <summary>True after <see cref="HideUI"/>, until <see cref="ShowUI"/> is called.</summary>
    public static bool IsUIHidden { get; private set; }

    [ExecutableCommand]
    public static string HideUI() => ShowRoots(false, "UI hidden");

    [ExecutableCommand]
    public static string ShowUI() => ShowRoots(true, "UI shown");

    [ExecutableCommand]
    public static string GetScreenSize()
    {
        var size = $"{Screen.Width}x{Screen.Height}\n";
        var area = Screen.SafeArea;
        // The right and top margins are what remains after the offset and the size of the area.
        // With a width of 1000, x = 50 and an area width of 900, SafeRight is 50.
        return !DisplayChangeMonitor.DeviceHasSafeArea ? size
            : $"{size}SafeLeft: {area.x}\nSafeRight: {Screen.Width - area.x - area.width}\n"
                + $"SafeTop: {Screen.Height - area.y - area.height}\nSafeBottom: {area.y}\n";
    }

    [ExecutableCommand]
    public static string SetScreenResolution(int width, int height)
    {
        if (width < 1 || height < 1)
            throw new CommandException("A screen is at least one pixel wide and high.");
        Window.Resize(width, height);
        return $"Screen resolution set to {width} x {height}";
    }

    [ExecutableCommand]
    public static string SetDebugShader(string shaderName, bool renderTransparent)
    {
        // A blank name removes the replacement shader, while an unknown name leaves the current
        // one in place.
        if (string.IsNullOrWhiteSpace(shaderName))
            return DebugShaderOff();
        if (Shader.Find(shaderName) is not { } shader)
            return $"Shader {shaderName} is unknown. No changes.";
        MainCamera.SetReplacementShader(shader, renderTransparent ? "" : "RenderType");
        return "Main camera shader set to " + shaderName;
    }

    [ExecutableCommand]
    public static string DebugShaderOff()
    {
        MainCamera.SetReplacementShader(null, "");
        return "Main camera using default shader";
    }

    /// <summary>
    /// Renderers without a material are skipped.
    /// </summary>
    [ExecutableCommand]
    public static void DebugShaderPropertyFloat(string property, float value) =>
        SceneObject.FindComponents<Renderer>().ForEach(renderer => renderer.SharedMaterial.OrNull()?.SetFloat(property, value));

    [ExecutableCommand]
    public static string DeactivateObject(string name) => deactivatedObjects.Deactivate(name);

    [ExecutableCommand]
    public static string ActivateObject(string name) => deactivatedObjects.Activate(name);

    [ExecutableCommand]
    public static string ActivateAllObjects() => $"Activated all {deactivatedObjects.ActivateAll()} objects.";

    /// <summary>
    /// The name must be given as SceneObject.Find expects it, not as a prefix. The object isn't
    /// added to deactivatedObjects, so this command alone doesn't make it available to
    /// ActivateObject.
    /// </summary>
    [ExecutableCommand]
    public static string DeactivateObjectExact(string name)
    {
        if (SceneObject.Find(name) is not { } found)
            return "Object not found!";
        found.Active = false;
        return "Object successfully deactivated.";
    }

    private static Camera MainCamera => Camera.Main ?? throw new CommandException("This scene has no main camera.");

    /// <summary>
    /// IsUIHidden follows the last command, even if the scene has no root at that moment.
    /// </summary>
    private static string ShowRoots(bool shown, string answer)
    {
        SceneObject.FindComponents<NRoot>().ForEach(root => root.VisibleAndEnabled = shown);
        IsUIHidden = !shown;
        return answer;
    }
}
