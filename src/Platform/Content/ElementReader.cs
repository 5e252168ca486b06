/*
 * Converts XML attributes and elements to typed values and stores them in the fields of an object.
 * SetFields passes attributes to Read and inner elements to ReadElement, which call each other and
 * SetFields again for lists, dictionaries and nested objects. Text that is no plain value becomes
 * a list, a method, an object below Root or a resource from the store. Invalid input is reported
 * with its line and gives null, so that reading continues with the next field. Root must be set
 * before any text with "@" is read.
 */
using System.Collections;
using System.Linq;
using System.Xml;
using System.Xml.Linq;

namespace Gloamcraft.Platform;

/// <summary>Sets authored fields from the elements and attributes of a file.</summary>
internal sealed class ElementReader(ContentStore store, string fileName)
{
    public string FileName => fileName;

    /// <summary>The object to which paths with "@" are relative. It is null in files without scene objects.</summary>
    public Transform? Root { get; set; }

    /// <summary>
    /// The line is 0 when the XML was loaded without line information.
    /// </summary>
    public void Report(XObject place, string message) =>
        ContentStore.Report(new ContentFault(fileName, (place as IXmlLineInfo)?.LineNumber ?? 0, message));

    /// <summary>
    /// Sets a field for every attribute and inner element. <paramref name="taken"/> contains the names of attributes that aren't
    /// fields.
    /// </summary>
    public void SetFields(object target, XElement element, params ReadOnlySpan<string> taken)
    {
        ContentRules.Note(target, fileName, element);
        // Such a class receives the whole element, so the checks for unknown and required fields
        // below don't apply to it.
        if (target is ICustomContent custom)
        {
            custom.ReadContent(new ContentElement(this, element));
            return;
        }
        var authoring = Authoring.Of(target.GetType());
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (taken.Contains(name))
                continue;
            // This switch isn't looked up among the authored fields. Only a valid "true" enables
            // the component; invalid text is reported and disables it.
            if (target is Component component && name.Equals(nameof(Component.EngineEnabled), StringComparison.OrdinalIgnoreCase))
                component.EngineEnabled = Read(typeof(bool), attribute.Value, attribute) is true;
            else if (FieldOf(authoring, target, name, attribute) is { } field)
                SetField(target, field, attribute);
        }
        foreach (var inner in element.Elements())
        {
            // When the element can't be read, the field keeps its value from the class or the
            // template.
            if (FieldOf(authoring, target, inner.Name.LocalName, inner) is { } field
                && ReadElement(field.Type, inner) is { } value)
            {
                field.Info.SetValue(target, value);
            }
        }
        // This runs after attributes and elements, and looks at the final values. A default or a
        // value copied from a template therefore satisfies the requirement too.
        foreach (var field in authoring.Fields)
        {
            if (field.Required && IsUnset(field.Info.GetValue(target)))
                Report(element, $"{target.GetType().Name} needs the field '{field.Name}'");
        }
    }

    /// <summary>Parses the value of an attribute. If it is invalid, the error is reported and the result is null.</summary>
    public object? Read(Type type, string text, XObject place)
    {
        // An "int?" is parsed as "int"; reflection accepts the boxed number for the nullable
        // field.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (ValueParser.TryParse(type, text, out var value))
            return value;
        if (typeof(Delegate).IsAssignableFrom(type))
            return ReadHandler(type, text, place);
        // Parsing has already failed here, so for a parsable type the text itself is wrong and
        // can't be a path.
        if (ValueParser.IsParsable(type))
        {
            Report(place, $"'{text}' is no {type.Name}{Choices(type)}");
            return null;
        }
        if (Collections.ItemType(type) is { } itemType)
            return ReadShortList(type, itemType, text, place);
        // Empty text means "nothing" and is no error. SetField uses this to reset references.
        if (text == "")
            return null;
        return text[0] == '@' ? ReadReference(type, text, place) : ReadResource(type, text, place);
    }

    /// <summary>Parses an element that contains a list, a nested object or a value as text.</summary>
    public object? ReadElement(Type type, XElement element)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        var isText = !element.HasElements && !element.HasAttributes;
        if (Collections.ItemType(type) is { } itemType)
        {
            // An element with plain text uses the short form with "|". An empty element gives an
            // empty list, not null.
            return isText && element.Value.Trim() is { Length: > 0 } text
                ? Read(type, text, element)
                : ReadList(type, itemType, element);
        }

        // An empty element of a plain data class is not text: it creates an object with default
        // values below. For other types it is read as empty text.
        if (isText && (element.Value != "" || !Authoring.IsPlainData(type)))
            return Read(type, element.Value.Trim(), element);
        if (!Authoring.IsPlainData(type) || type.IsAbstract || !Authoring.Of(type).CanCreate)
        {
            Report(element, $"a {type.Name} cannot be written here; name a resource or an object");
            return null;
        }
        var nested = Authoring.Create(type);
        // Nested objects go through the same steps, including the check for required fields.
        SetFields(nested, element);
        return nested;
    }

    /// <summary>Sets a field. An empty text resets a reference that was set by a template.</summary>
    private void SetField(object target, AuthoredField field, XAttribute attribute)
    {
        var value = Read(field.Type, attribute.Value, attribute);
        // Null can mean invalid or empty text. Only empty text clears the field, and only for
        // engine objects; after an error the old value stays.
        if (value != null || (attribute.Value == "" && typeof(EngineObject).IsAssignableFrom(field.Type)))
            field.Info.SetValue(target, value);
    }

    private AuthoredField? FieldOf(Authoring authoring, object target, string name, XObject place)
    {
        var field = authoring.Find(name);
        if (field == null)
            Report(place, $"{target.GetType().Name} has no field '{name}'");
        return field;
    }

    private object ReadShortList(Type type, Type itemType, string text, XObject place)
    {
        var items = new List<object?>();
        // "a | | b" gives two items, "a" and "b". An item that contains "|" can't be written in
        // this form.
        foreach (var part in text.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            // Invalid items are reported and left out, so the list can be shorter than the text.
            if (Read(itemType, part, place) is { } item)
                items.Add(item);
        }
        return Collections.Make(type, items);
    }

    private object ReadList(Type type, Type itemType, XElement list)
    {
        // The items of a dictionary are pairs, which are written differently from the items of a
        // list.
        if (itemType.IsGenericType && itemType.GetGenericTypeDefinition() == typeof(KeyValuePair<,>))
            return ReadMap(type, itemType, list);
        var items = new List<object?>();
        foreach (var element in list.Elements())
        {
            var actual = itemType;
            var name = element.Name.LocalName;
            // In a list of Effect, the elements "item" and "Effect" stand for that class itself.
            // Another name, such as "Glow", must be a class that fits Effect.
            if (!name.Equals("item", StringComparison.OrdinalIgnoreCase)
                && !name.Equals(itemType.Name, StringComparison.OrdinalIgnoreCase))
            {
                if (ContentTypes.Find(name, itemType, out var fault) is not { } found)
                {
                    Report(element, fault!);
                    continue;
                }
                actual = found;
            }
            if (ReadElement(actual, element) is { } item)
                items.Add(item);
        }
        return Collections.Make(type, items);
    }

    /// <summary>Reads a dictionary. Each element has a "Key" and a "Value".</summary>
    private object ReadMap(Type type, Type pairType, XElement list)
    {
        // The field needs a concrete dictionary class with a constructor without parameters; for
        // an interface this throws.
        var map = (IDictionary)Activator.CreateInstance(type, nonPublic: true)!;
        var arguments = pairType.GetGenericArguments();
        foreach (var element in list.Elements())
        {
            var key = ReadMember(arguments[0], element, "Key");
            var value = ReadMember(arguments[1], element, "Value");
            // An invalid key or value is also null here, so its own report is followed by this
            // one. For duplicate keys the first item is kept.
            if (key == null || value == null)
                Report(element, "an item needs 'Key' and 'Value'");
            else if (map.Contains(key))
                Report(element, $"'{key}' is defined twice");
            else
                map.Add(key, value);
        }
        return map;
    }

    /// <summary>
    /// An attribute takes precedence over an inner element with the same name.
    /// </summary>
    private object? ReadMember(Type type, XElement element, string name) =>
        element.Attribute(name) is { } attribute ? Read(type, attribute.Value, attribute)
        : element.Element(name) is { } inner ? ReadElement(type, inner) : null;

    private object? ReadReference(Type type, string text, XObject place)
    {
        // Without a root nothing is found, and the reference is reported like a wrong path.
        var found = Root?.Find(text[1..]);
        if (found == null)
        {
            Report(place, $"there is no object '{text}'");
            return null;
        }
        if (type == typeof(SceneObject))
            return found.Owner;
        // If several components fit, the first one is used. The transform itself is only tried
        // after them.
        foreach (var component in found.Owner!.Components)
        {
            if (type.IsInstanceOfType(component))
                return component;
        }
        if (type.IsInstanceOfType(found))
            return found;
        Report(place, $"'{text}' has no {type.Name}");
        return null;
    }

    private object? ReadResource(Type type, string path, XObject place)
    {
        var found = store.Load(path, type);
        // A file that exists but is broken can cause two reports: one from the store for the file,
        // and this one for the place that uses it.
        if (found == null)
            Report(place, $"there is no {type.Name} '{path}'");
        return found;
    }

    /// <summary>Parses "@Path.Method", which refers to a method of a component on that object.</summary>
    private object? ReadHandler(Type type, string text, XObject place)
    {
        var dot = text.LastIndexOf('.');
        var found = text.StartsWith('@') && dot > 0 ? Root?.Find(text[1..dot]) : null;
        foreach (var component in found?.Owner!.Components ?? [])
        {
            // The first component with a method that fits both the name and the delegate type is
            // used.
            if (Handlers.Bind(type, component, text[(dot + 1)..]) is { } handler)
                return handler;
        }
        Report(place, $"there is no method '{text}' that fits {type.Name}");
        return null;
    }

    /// <summary>
    /// Zero and false count as set, because they can't be distinguished from values that were
    /// written on purpose.
    /// </summary>
    private static bool IsUnset(object? value) =>
        value is null or "" or ICollection { Count: 0 } || (value is EngineObject target && !target.Alive());

    /// <summary>
    /// Completes a message such as "'Lft' is no Side (Left, Right)". Enums with more than 12 names
    /// are left out to keep it readable.
    /// </summary>
    private static string Choices(Type type) =>
        type.IsEnum && Enum.GetNames(type) is { Length: <= 12 } names ? $" ({string.Join(", ", names)})" : "";
}
