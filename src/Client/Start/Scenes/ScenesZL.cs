/*
 * Holds one shared SceneInfoZL for each scene and finds scenes by name. Both SceneNames and
 * GetScene read ScenesMap, so a scene with a field but no entry there is unknown to them.
 */
using System.Linq;

namespace Gloamcraft.Client;

/// <summary>All scenes of the game.</summary>
public static class ScenesZL
{
    public static readonly SceneInfoZL Root = new("Root", 0, false);
    public static readonly SceneInfoZL Login = new("Login", 1, false);
    public static readonly SceneInfoZL MainMenu = new("MainMenu", 4, false);
    public static readonly SceneInfoZL Tutorial = new("Tutorial", 5, false);
    public static readonly SceneInfoZL BattleToMain = new("BattleToMain", 6, false);
    public static readonly SceneInfoZL WaitingForDownload = new("WaitingForDownload", 7, false);
    public static readonly SceneInfoZL WaitingForOpponent = new("WaitingForOpponent", 8, false);
    public static readonly SceneInfoZL BattleGui = new("BattleGui", 3, true);
    public static readonly SceneInfoZL BattleGuiReplay = new("BattleGuiReplay", 9, true);

    /// <summary>Represents all battlegrounds.</summary>
    public static readonly SceneInfoZL Forest = new("Forest", 2, true);

    /// <summary>
    /// Static initializers run in textual order, so this array must stay below the scenes it lists,
    /// or it would hold nulls. WaitingForDownload, WaitingForOpponent and BattleGui are not listed,
    /// so GetScene returns null for them.
    /// </summary>
    private static readonly SceneInfoZL[] ScenesMap = [Login, Forest, MainMenu, Tutorial, BattleToMain, BattleGuiReplay, Root];

    public static IEnumerable<string> SceneNames => ScenesMap.Select(scene => scene.SceneName);

    /// <summary>Returns null for scenes that are only loaded in addition to others.</summary>
    public static SceneInfoZL? GetScene(string? sceneName) => Array.Find(ScenesMap, scene => scene.SceneName == sceneName);
}
