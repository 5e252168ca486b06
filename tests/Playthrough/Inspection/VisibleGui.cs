using System.Linq;

namespace Gloamcraft.Playthrough;

/// <summary>Finds what a player sees in the GUI. Positions count from the top left of the screen.</summary>
public static class VisibleGui
{
    /// <summary>The places in a component where a press is tried, as shares of its size. The middle comes first.</summary>
    private static readonly float[] Shares = [0.5f, 0.25f, 0.75f, 0.06f, 0.94f];

    /// <summary>The current scene, followed by the open popups.</summary>
    public static string Place => string.Join(" > ", PopupManager.Instance.OpenedPopups
        .Where(popup => popup.Alive()).Select(popup => popup.Name).Prepend(Play.Scene ?? Scenes.Current.Name));

    /// <summary>Returns all visible components on the screen, the topmost first.</summary>
    public static List<NComponent> Components()
    {
        var visible = new List<NComponent>();
        foreach (var root in NRoot.AllInstances.ToList())
        {
            if (root.Alive())
                visible.AddRange(root.SceneObject.GetComponentsInChildren<NComponent>().Where(IsVisible));
        }
        return visible;
    }

    /// <summary>Finds a destroyed component that is still in the list of a living one's children.</summary>
    public static string? DestroyedChild()
    {
        foreach (var root in NRoot.AllInstances.ToList())
        {
            if (root.Alive() && DestroyedChildIn(root) is { } child)
                return child;
        }
        return null;
    }

    public static bool CanBePressed(NComponent component) =>
        component.Clickable && component.GlobalIsEnabled && PressablePoint(component) != null;

    /// <summary>
    /// Returns a point at which a press reaches the component, one of its children, or the button that contains it.
    /// </summary>
    public static Vector2? PressablePoint(NComponent component)
    {
        if (InputEventManager.Instance.IsMouseInputBlocked || !component.GlobalIsEnabled)
            return null;
        var receiver = ReceiverOf(component);
        foreach (var down in Shares)
        {
            foreach (var across in Shares)
            {
                var point = PointIn(component, across, down);
                if (IsOnScreen(point) && HitAt(point, component) is { } hit
                    && (hit == receiver || !component.Clickable && hit.IsChildOf(component)))
                {
                    return point;
                }
            }
        }
        return null;
    }

    public static Vector2 MiddleOf(NComponent component) => PointIn(component, 0.5f, 0.5f);

    /// <summary>Returns a label's text in one line, without markup.</summary>
    public static string TextOf(NComponent component) => component.Label is { Text: { } text } label
        ? (label.SupportEncoding ? VelkTools.StripAllTags(text)! : text).ReplaceLineEndings(" ").Trim()
        : "";

    public static string TextIn(NComponent component) => string.Join(' ',
        component.SceneObject.GetComponentsInChildren<NComponent>().Where(IsVisible).Select(TextOf).Where(words => words != ""));

    /// <summary>The component's name with its parent's, which is usually unique.</summary>
    public static string NameOf(NComponent component) => $"{component.Parent?.Name}/{component.Name}";

    public static string Describe()
    {
        var visible = Components();
        var lines = visible.Where(CanBePressed)
            .Select(pressable => $"  press {NameOf(pressable)} {At(pressable)} {Quote(TextIn(pressable), 50)}")
            .Concat(
                visible.Where(label => TextOf(label) != "").Select(label =>
                    $"  words {NameOf(label)} {At(label)} {Quote(TextOf(label), 160)}"));
        var block = InputEventManager.Instance.IsMouseInputBlocked ? " (input is blocked)" : "";
        return string.Join('\n', lines.Prepend(Place + block));
    }

    private static string? DestroyedChildIn(NComponent parent)
    {
        var children = parent.NTransform;
        for (var i = 0; i < children.Count; i++)
        {
            if (!children[i].Alive())
                return $"{children[i]} of {NameOf(parent)}";
            if (DestroyedChildIn(children[i]) is { } deeper)
                return deeper;
        }
        return null;
    }

    private static string At(NComponent component) => MiddleOf(component) is var middle ? $"at {middle.x:0},{middle.y:0}" : "";

    private static string Quote(string words, int most) =>
        words == "" ? "" : $"\"{(words.Length > most ? words[..most] + "…" : words)}\"";

    private static bool IsVisible(NComponent component)
    {
        if (!component.IsGloballyVisibleAndNotTransparent || CameraOf(component) is not { } camera)
            return false;
        Vector2 first = PointIn(component, 0, 0), last = PointIn(component, 1, 1);
        var middle = (first + last) / 2;
        return Math.Abs(middle.x - Screen.Width / 2f) < (Math.Abs(last.x - first.x) + Screen.Width) / 2
            && Math.Abs(middle.y - Screen.Height / 2f) < (Math.Abs(last.y - first.y) + Screen.Height) / 2
            && (component is NGroup { Label: null }
                || component.PanelThatDrawsMe?.RayIsInsideClipRange(camera.NScreenPointToRay(middle)) != false);
    }

    private static bool IsOnScreen(Vector2 point) =>
        point.x >= 0 && point.x < Screen.Width && point.y >= 0 && point.y < Screen.Height;

    private static NComponent? ReceiverOf(NComponent? component) =>
        component == null || component.Clickable ? component : ReceiverOf(component.Parent);

    private static NComponent? HitAt(Vector2 point, NComponent inLayerOf) =>
        EventManagerRaycastUtils.FindHitNComponent(point, CameraOf(inLayerOf), inLayerOf.SceneObject.Layer, out _, out _);

    /// <summary>Converts a position in the component, given as shares of its size, to the screen.</summary>
    public static Vector2 PointIn(NComponent component, float across, float down)
    {
        var inWorld = component.Transform.TransformPoint(new Vector3(component.Width * across, -component.Height * down));
        var onScreen = CameraOf(component)!.WorldToNScreen(inWorld);
        return new Vector2(onScreen.x, onScreen.y);
    }

    private static Camera? CameraOf(NComponent component) => CameraBookkeeper.GetManagerForObject(component)?.Camera.OrNull();
}
