using System.Globalization;

namespace Gloamcraft.Framework;

public abstract partial class AnalyticsUtilTracker
{
    [Shell] public static void ApplicationStarted() => Track(2000, InfoEventType);
    [Shell] public static void SceneChangeStarted(int sceneId) => Track(354, SceneEventType, "scene_id", Text(sceneId));

    [Shell]
    public static void SceneChangeEnded(int sceneId, bool withUniqueId = false) => Track(355, SceneEventType, "scene_id", Text(sceneId));

    [Shell] public static void LoginDone(int platformId) => Track(430, LoginEventType, "platform_id", Text(platformId));

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
