using System.Linq;
using System.Runtime.CompilerServices;
using System.Xml;

namespace Gloamcraft.Platform;

/// <summary>
/// Checks an object that was loaded from a file. Each error is reported with an object whose line in the file is shown. It is the
/// checked object or one inside it.
/// </summary>
public delegate void ContentRule(object value, Action<object, string> report);

/// <summary>Additional rules for the content. They only run during a check.</summary>
internal static class ContentRules
{
    private static readonly List<ContentRule> Rules = [CheckComponents];
    private static ConditionalWeakTable<object, Place>? places;

    public static void Add(ContentRule rule)
    {
        if (!Rules.Contains(rule))
            Rules.Add(rule);
    }

    public static void NotePlaces(bool on) => places = on ? [] : null;

    /// <summary>Stores the file and line of an object while a check is running.</summary>
    public static void Note(object target, string file, IXmlLineInfo element)
    {
        if (places != null && !target.GetType().IsValueType)
            places.AddOrUpdate(target, new Place(file, element.LineNumber));
    }

    public static void Ask(IEnumerable<ContentEntry> entries)
    {
        foreach (var entry in entries.ToList())
        {
            if (entry.Value is not { } value)
                continue;
            foreach (var rule in Rules)
            {
                try
                {
                    rule(value, (target, message) => Report(entry, target, message));
                }
                catch (Exception error)
                {
                    Report(entry, value, error.Message);
                }
            }
        }
    }

    private static void CheckComponents(object value, Action<object, string> report)
    {
        foreach (var component in (value as SceneObject)?.GetComponentsInChildren<ICheckedContent>(includeInactive: true) ?? [])
            component.Check(message => report(component, message));
    }

    private static void Report(ContentEntry entry, object target, string message) =>
        ContentStore.Report(places!.TryGetValue(target, out var place)
            ? new ContentFault(place.File, place.Line, message)
            : new ContentFault(entry.File.DisplayName, 0, message));

    private sealed record Place(string File, int Line);
}
