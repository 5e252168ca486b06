using System.Linq;
using System.Runtime.CompilerServices;
using System.Xml;

namespace Gloamcraft.Platform;

/// <summary>
/// Looks at an object that came out of a file and reports what is wrong with it, each time with the object, or the one inside
/// it, whose place in the file is to be named.
/// </summary>
public delegate void ContentRule(object value, Action<object, string> report);

/// <summary>What must hold beyond the form of the files. Only a check asks.</summary>
internal static class ContentRules
{
    private static readonly List<ContentRule> Rules = [AskComponents];
    private static ConditionalWeakTable<object, Place>? places;

    public static void Add(ContentRule rule)
    {
        if (!Rules.Contains(rule))
            Rules.Add(rule);
    }

    public static void NotePlaces(bool on) => places = on ? [] : null;

    /// <summary>Remembers where an object stands, while a check runs.</summary>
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

    private static void AskComponents(object value, Action<object, string> report)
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
