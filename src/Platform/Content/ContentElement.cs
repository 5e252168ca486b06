using System.Linq;
using System.Xml.Linq;

namespace Gloamcraft.Platform;

/// <summary>An element of a content file for classes that read their own format.</summary>
public sealed class ContentElement
{
    private readonly ElementReader reader;
    private readonly XElement element;

    internal ContentElement(ElementReader reader, XElement element)
    {
        this.reader = reader;
        this.element = element;
        Attributes =
            [.. element.Attributes().Select(attribute => KeyValuePair.Create(attribute.Name.LocalName, attribute.Value))];
        Children = [.. element.Elements().Select(child => new ContentElement(reader, child))];
    }

    public string Name => element.Name.LocalName;
    internal string FileName => reader.FileName;
    public IReadOnlyList<KeyValuePair<string, string>> Attributes { get; }
    public IReadOnlyList<ContentElement> Children { get; }

    /// <summary>Returns null when the attribute is missing.</summary>
    public string? this[string attribute] => Find(attribute)?.Value;

    /// <summary>
    /// Parses the attribute as a value of the given type. Returns the default value when it is missing or invalid.
    /// </summary>
    public T? Get<T>(string attribute, T? missing = default) =>
        Find(attribute) is { } found && reader.Read(typeof(T), found.Value, found) is T value ? value : missing;

    /// <summary>
    /// Parses several values that are separated by a character. Returns an empty list when the attribute is missing.
    /// </summary>
    public List<T> GetList<T>(string attribute, char separator) => Find(attribute) is { } found
        ? [.. found.Value.Split(separator, StringSplitOptions.TrimEntries).Select(text =>
            reader.Read(typeof(T), text, found)).OfType<T>()]
        : [];

    /// <summary>Sets the authored fields of an object from this element, as it is done for other classes.</summary>
    public void SetFields(object target) => reader.SetFields(target, element);

    /// <summary>
    /// Creates an object of the class that the element names and sets its fields. Returns null when the class isn't a
    /// <typeparamref name="T"/>.
    /// </summary>
    public T? Create<T>() where T : class
    {
        if (ContentTypes.Find(Name, typeof(T), out var fault) is { } type)
        {
            var created = Authoring.Create(type);
            SetFields(created);
            return (T)created;
        }
        Report(fault ?? $"there is no {typeof(T).Name} '{Name}'");
        return null;
    }

    /// <summary>Reports an error with the file and line.</summary>
    public void Report(string message) => reader.Report(element, message);

    private XAttribute? Find(string name) =>
        element.Attributes().FirstOrDefault(attribute =>
            attribute.Name.LocalName.Equals(name, StringComparison.OrdinalIgnoreCase));
}
