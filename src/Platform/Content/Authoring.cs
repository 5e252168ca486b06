using System.Collections.Concurrent;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Gloamcraft.Platform;

/// <summary>A field that content files set and that is copied with the object.</summary>
internal sealed class AuthoredField(FieldInfo info, string name, bool required)
{
    public FieldInfo Info { get; } = info;
    public string Name { get; } = name;
    public bool Required { get; } = required;
    public Type Type => Info.FieldType;

    /// <summary>
    /// Whether the value can be shared between copies, because it is immutable and contains no references to scene objects.
    /// </summary>
    public bool IsPlainValue { get; } = Authoring.IsPlainValue(info.FieldType);
}

/// <summary>Information about a class for reading content files and copying objects.</summary>
internal sealed class Authoring
{
    private const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, Authoring> Known = new();
    private static readonly List<Type> Marks = [typeof(AuthoredAttribute)];

    private readonly Dictionary<string, AuthoredField> byName = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<AuthoredField> fields = [];
    private readonly ConstructorInvoker? constructor;
    private readonly Type type;
    private List<AuthoredField>? nullAfterConstruction;

    private Authoring(Type type)
    {
        this.type = type;
        if (!type.IsAbstract && !type.IsValueType
            && type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) is { } found)
        {
            constructor = ConstructorInvoker.Create(found);
        }
        Collect(type);
    }

    public IReadOnlyList<AuthoredField> Fields => fields;

    public bool CanCreate => constructor != null || type.IsValueType;

    public static Authoring Of(Type type) => Known.GetOrAdd(type, static key => new Authoring(key));

    public static void AddMark(Type attribute)
    {
        if (Marks.Contains(attribute))
            return;
        Marks.Add(attribute);
        Known.Clear();
    }

    /// <summary>Creates an object. Fields with texts, lists or nested objects are set to empty ones.</summary>
    public static object Create(Type type)
    {
        var authoring = Of(type);
        var created = authoring.CreateBare();
        authoring.Fill(created);
        return created;
    }

    /// <summary>Creates an object with its constructor only.</summary>
    public object CreateBare()
    {
        if (type.IsValueType)
            return RuntimeHelpers.GetUninitializedObject(type);
        return constructor?.Invoke() ?? throw new InvalidOperationException($"{type} has no constructor without arguments.");
    }

    public AuthoredField? Find(string name) => byName.GetValueOrDefault(name);

    public static bool IsPlainValue(Type type)
    {
        if (type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(decimal) || type == typeof(Type))
            return true;
        if (type.IsValueType)
            return type.GetFields(OwnFields).All(field => IsPlainValue(field.FieldType));
        return ValueParser.IsParsable(type);
    }

    /// <summary>Returns whether this is one of the project's classes that only contain data.</summary>
    public static bool IsPlainData(Type type) =>
        !typeof(EngineObject).IsAssignableFrom(type) && !typeof(Delegate).IsAssignableFrom(type) && !type.IsInterface
        && !type.IsPrimitive && !type.IsEnum && !type.IsPointer && type != typeof(string) && type != typeof(object)
        && type.Namespace?.StartsWith("System", StringComparison.Ordinal) != true;

    private void Collect(Type owner)
    {
        if (owner.BaseType is { } above && above != typeof(object) && above != typeof(ValueType))
            Collect(above);
        var publicCounts = !typeof(EngineObject).IsAssignableFrom(owner);
        foreach (var field in owner.GetFields(OwnFields))
        {
            var marked = Marks.Exists(mark => field.IsDefined(mark, false));
            if (!marked
                && !(publicCounts && field is { IsPublic: true, IsInitOnly: false }
                    && !field.IsDefined(typeof(NonSerializedAttribute), false)))
            {
                continue;
            }

            Add(new AuthoredField(field, NameOf(field), field.GetCustomAttribute<AuthoredAttribute>()?.Required ?? false));
        }
    }

    private void Add(AuthoredField field)
    {
        if (byName.TryGetValue(field.Name, out var other))
        {
            ContentStore.Report(
                new ContentFault(
                    type.FullName!, 0, $"the fields '{other.Name}' and '{field.Name}' cannot be told apart in content files"));
        }

        byName[field.Name] = field;
        fields.Add(field);
    }

    /// <summary>The backing field of an automatic property has the name of the property.</summary>
    private static string NameOf(FieldInfo field) =>
        field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;

    private void Fill(object created)
    {
        // The list is created only once, because the constructor always leaves the same fields empty.
        nullAfterConstruction ??= [.. fields.Where(field =>
            !field.Type.IsValueType && field.Info.GetValue(created) == null && CanFill(field.Type))];
        foreach (var field in nullAfterConstruction)
            field.Info.SetValue(created, Empty(field.Type));
    }

    private bool CanFill(Type fieldType)
    {
        if (fieldType == typeof(string) || fieldType == typeof(AnimationCurve) || Collections.ItemType(fieldType) != null)
            return true;
        return IsPlainData(fieldType) && !fieldType.IsAbstract && Of(fieldType).CanCreate && !Holds(fieldType, type, []);
    }

    /// <summary>
    /// Returns whether a class contains another one, directly or indirectly. Creating nested objects would never end in this
    /// case.
    /// </summary>
    private static bool Holds(Type outer, Type inner, HashSet<Type> seen)
    {
        if (outer.IsAssignableFrom(inner) || inner.IsAssignableFrom(outer))
            return true;
        return seen.Add(outer) && Of(outer).fields.Exists(field =>
            !field.Type.IsValueType && IsPlainData(field.Type) && !field.Type.IsAbstract
                && Collections.ItemType(field.Type) == null
            && (field.Type == outer || Holds(field.Type, inner, seen)));
    }

    private static object Empty(Type type)
    {
        if (type == typeof(string))
            return "";
        if (type == typeof(AnimationCurve))
            return new AnimationCurve();
        return Collections.ItemType(type) != null ? Collections.Make(type, []) : Create(type);
    }
}
