using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;

namespace Gloamcraft.Playthrough;

/// <summary>
/// The target X of a step: a point "x,y", or components by their name or visible text. "*" stands for any characters,
/// "Outer/Inner" searches inside another component, and "#2" takes the second in reading order. Case is ignored. English texts
/// also match their translation.
/// </summary>
public sealed partial class Target
{
    private readonly string text;
    private readonly Vector2? point;
    private readonly Regex whole;
    private readonly Regex[] path;
    private readonly int? number;

    private Target(string text)
    {
        this.text = text;
        if (PointForm().Match(text) is { Success: true } place)
            point = new Vector2(Number(place.Groups[1]), Number(place.Groups[2]));
        if (NumberedForm().Match(text) is { Success: true } numbered)
        {
            text = numbered.Groups[1].Value;
            number = Number(numbered.Groups[2]);
        }
        whole = Pattern(text);
        path = [.. text.Split('/').Select(Pattern)];
    }

    public bool IsSeen => point != null || text == Play.Scene || Matches().Count > 0;

    public static Target Parse(string text) => new(text);

    /// <summary>Returns the visible components that match, the topmost first.</summary>
    public List<NComponent> Matches()
    {
        var all = VisibleGui.Components()
            .FindAll(component => whole.IsMatch(VisibleGui.TextOf(component)) || IsAtPath(component));
        return number is { } wanted
            ? [.. all.OrderBy(component => (int)VisibleGui.MiddleOf(component).y / 60)
                .ThenBy(component => VisibleGui.MiddleOf(component).x)
                .Skip(wanted - 1).Take(1)]
            : all;
    }

    public Vector2? Place() => point ?? (Matches() is [var first, ..] ? VisibleGui.MiddleOf(first) : null);

    /// <summary>
    /// Returns the point to press, or null if the target cannot be pressed now. If a title and a button have the same text, the
    /// button is used.
    /// </summary>
    public Vector2? Reach() =>
        point ?? Matches().OrderBy(AreaOfButton).Select(VisibleGui.PressablePoint).FirstOrDefault(reached => reached != null);

    private static float AreaOfButton(NComponent component) =>
        !component.Clickable && component.Label != null && component.Parent is { } parent
            ? ButtonAround(parent) is { } button ? button.Width * button.Height : float.MaxValue
            : 0;

    private static NComponent? ButtonAround(NComponent? component) =>
        component == null || component.Clickable ? component : ButtonAround(component.Parent);

    private bool IsAtPath(NComponent component)
    {
        if (!path[^1].IsMatch(component.Name) && !path[^1].IsMatch(VisibleGui.TextOf(component)))
            return false;
        var open = path.Length - 2;
        for (var outer = component.Transform.Parent; outer != null && open >= 0; outer = outer.Parent)
        {
            if (path[open].IsMatch(outer.SceneObject.Name))
                open--;
        }
        return open < 0;
    }

    private static int Number(Group digits) => int.Parse(digits.Value, CultureInfo.InvariantCulture);

    private static Regex Pattern(string text) => TranslationPattern.Of(text.ReplaceLineEndings(" "));

    [GeneratedRegex(@"^(\d+),(\d+)$")]
    private static partial Regex PointForm();

    [GeneratedRegex(@"^(.+)#(\d+)$")]
    private static partial Regex NumberedForm();
}
