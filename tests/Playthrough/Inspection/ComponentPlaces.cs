using System.Linq;

namespace Gloamcraft.Playthrough;

/// <summary>
/// The places of all visible components: left, top, right and lower edge in pixels. The key is the path from the root. Components
/// with the same path are numbered in reading order. Those that move have no edges.
/// </summary>
public sealed class ComponentPlaces : Dictionary<string, float[]>
{
    private const float Tolerance = 3;
    private const double SecondsBetweenLooks = 0.3;

    /// <summary>These appear and disappear at random.</summary>
    private const string Fireflies = "/Fireflies/";

    public static ComponentPlaces Find(Play play)
    {
        var places = Look();
        play.Step(SecondsBetweenLooks);
        var later = Look();
        foreach (var path in places.Keys.Union(later.Keys).ToList())
        {
            if (!AreSame(places.GetValueOrDefault(path), later.GetValueOrDefault(path), tolerance: 0.5f))
                places[path] = [];
        }
        return places;
    }

    /// <summary>Returns the outermost components that are elsewhere or missing in one of both.</summary>
    public IEnumerable<string> DifferencesTo(ComponentPlaces other)
    {
        var displaced = Keys.Union(other.Keys).Where(path => !path.Contains(Fireflies)
            && !AreSame(this.GetValueOrDefault(path), other.GetValueOrDefault(path), Tolerance)).ToHashSet();
        return displaced.Where(path => !displaced.Any(outer => path.StartsWith(outer + '/', StringComparison.Ordinal)))
            .Select(path => $"{path}: {Describe(this.GetValueOrDefault(path))}, but {Describe(other.GetValueOrDefault(path))}");
    }

    private static bool AreSame(float[]? place, float[]? other, float tolerance) => place is [] || other is []
        || place != null && other != null && place.Zip(other).All(pair => Math.Abs(pair.First - pair.Second) <= tolerance);

    private static string Describe(float[]? place) =>
        place == null ? "missing" : string.Join(' ', place.Select(edge => $"{edge:0}"));

    private static ComponentPlaces Look()
    {
        var places = new ComponentPlaces();
        var groups = VisibleGui.Components().Where(part => part.Widget != null || part.Clickable)
            .Select(part => (Path: PathOf(part), Place: PlaceOf(part))).GroupBy(part => part.Path);
        foreach (var same in groups)
        {
            var number = 0;
            foreach (var (path, place) in same.OrderBy(part => MathF.Round(part.Place[1] / 8)).ThenBy(part => part.Place[0]))
                places.Add(++number == 1 ? path : $"{path} {number}", place);
        }
        return places;
    }

    public static string PathOf(NComponent part) => part.Parent is { } parent ? $"{PathOf(parent)}/{part.Name}" : part.Name;

    private static float[] PlaceOf(NComponent part)
    {
        Vector2 first = VisibleGui.PointIn(part, 0, 0), last = VisibleGui.PointIn(part, 1, 1);
        return [first.x, first.y, last.x, last.y];
    }
}
