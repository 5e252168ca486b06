namespace Gloamcraft.Platform;

/// <summary>A class whose file has a form of its own, such as a material or a state machine.</summary>
public interface ICustomContent
{
    /// <summary>Called in place of setting fields. Faults go to <see cref="ContentElement.Report"/>.</summary>
    void ReadContent(ContentElement element);
}

/// <summary>An element of a content file that its class reads itself.</summary>
public sealed class ContentElement
{
    public string Name { get; internal set; } = "";
    public int Line { get; internal set; }
    public IReadOnlyList<KeyValuePair<string, string>> Attributes { get; internal set; } = [];
    public IReadOnlyList<ContentElement> Children { get; internal set; } = [];

    /// <summary>Null when the attribute is missing.</summary>
    public string? this[string attribute]
    {
        get
        {
            foreach (var pair in Attributes)
                if (string.Equals(pair.Key, attribute, StringComparison.OrdinalIgnoreCase))
                    return pair.Value;
            return null;
        }
    }

    /// <summary>The attribute as a value of the type, in the short forms that fields take; the default when missing.</summary>
    [Shell] public T? Get<T>(string attribute, T? missing = default) => missing;

    /// <summary>Reports a fault with file and line.</summary>
    [Shell] public void Report(string message) { }
}
