/*
 * Offers console commands that simulate input, inspect sprites and act on panels and popups. Most
 * pass their arguments straight to a manager or helper. Commands without a return value give an
 * empty answer in the console, so the two atlas commands write their findings to the engine's log.
 */
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Commands about the GUI's input, sprites and popups.</summary>
public static class GuiCommands
{
    [ExecutableCommand]
    public static void SimulateClick(float x, float y) => InputEventManager.Instance.SimulateClick(new Vector2(x, y));

    [ExecutableCommand]
    public static void SimulateDrag(float xStart, float yStart, float xEnd, float yEnd, float duration) =>
        InputEventManager.Instance.SimulateDrag(new Vector2(xStart, yStart), new Vector2(xEnd, yEnd), duration);

    /// <summary>
    /// The exception is thrown before the assignment, so a refused number leaves the old size in
    /// place.
    /// </summary>
    [ExecutableCommand]
    public static void SetMaxDeltaSmoothNumber(int max) =>
        EventContext.MaxSmoothingBufferSize = max > 0 ? max : throw new CommandException("At least one step must count.");

    /// <summary>
    /// Each step is followed by a space. Without a root or its camera event manager, the answer is
    /// empty.
    /// </summary>
    [ExecutableCommand]
    public static string GetSmoothingDeltas() => string.Concat(
        SceneObject.FindComponent<NRoot>()?.CameraEventManager?.CurrentEventContext.PreviousDeltas.Select(step => $"{step} ")
            ?? []);

    [ExecutableCommand]
    public static void GetAtlasUsed(string atlasName) => EngineLog.Error($"Number of sprites {SpritesOf(atlasName).Count}");

    [ExecutableCommand]
    public static void GetAtlasSpriteUsed(string atlasName) =>
        SpritesOf(atlasName).ForEach(sprite =>
            EngineLog.Error($"User sprite name {sprite.SpriteName} for object: {sprite.Name}"));

    [ExecutableCommand]
    public static string GetScreenProperties() => Dimension.GetScreenProperties;

    /// <summary>
    /// The first argument must name an object that has an NGroup. A missing object and a missing
    /// component get the same refusal.
    /// </summary>
    [ExecutableCommand, CommandSuggestion(0, typeof(ListAllSceneObjects))]
    public static int CompressPanelDepths(string rootGroup, int startOffset) => UIGroomingCommands.CompressPanelDepths(
        SceneObject.Find(rootGroup)?.GetComponent<NGroup>() ?? throw new CommandException($"There is no group {rootGroup}."),
        startOffset);

    [ExecutableCommand]
    public static void Toast(string message) => Toaster.Toast(message);

    /// <summary>Closes all popups, from the top one down.</summary>
    [ExecutableCommand]
    public static void ClosePopup()
    {
        // The list is a copy, so closing a popup can't disturb the loop if it changes
        // OpenedPopups. Popups that are gone by their turn are skipped.
        foreach (var popup in PopupManager.Instance.OpenedPopups.Reverse().ToList())
            popup.OrNull()?.GetComponent<Popup>()?.Close(forceClose: true);
    }

    /// <summary>
    /// The atlas name must match exactly, including its letter case.
    /// </summary>
    private static List<UISprite> SpritesOf(string atlas) =>
        SceneObject.FindComponents<UISprite>().FindAll(sprite => sprite.AtlasName == atlas);
}
