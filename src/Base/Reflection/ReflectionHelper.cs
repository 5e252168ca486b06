using System.IO;
using System.Linq;
using System.Reflection;

namespace Gloamcraft.Base;

/// <summary>
/// Finds types, fields and methods by name or attribute. It is slow, so it should only be used at the start, in tools and for
/// error messages.
/// </summary>
public static partial class ReflectionHelper
{
    public const BindingFlags DefaultBindingFlags = StaticBindingFlags | BindingFlags.Instance;
    public const BindingFlags StaticBindingFlags = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
    public const BindingFlags NonStaticBindingFlags = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// The modules in search order. The game's own come first, so that their types hide others with the same name.
    /// </summary>
    private static readonly string[] Modules =
    [
        "Gloamcraft.Client", "Gloamcraft.BattleView", "Gloamcraft.Models", "Gloamcraft.Framework", "Gloamcraft.Battle",
        "Gloamcraft.Protocol", "Gloamcraft.Platform", "Gloamcraft.Base",
    ];

    private static readonly Lazy<List<Type>> allNonEditorTypes = new(() =>
    {
        var types = new List<Type>();
        foreach (var module in Modules)
            AddAllAssemblyTypes(module, types);
        return types;
    });

    public static List<Type> AllNonEditorTypes => allNonEditorTypes.Value;
    public static List<Type> AllTypes => AllNonEditorTypes;

    public static Assembly? TryLoadAssembly(string name)
    {
        try
        {
            return Assembly.Load(name);
        }
        catch (Exception)
        {
            return null;
        }
    }

    /// <summary>Adds all types that can be loaded. If the assembly can't be loaded, nothing is added.</summary>
    public static void AddAllAssemblyTypes(string name, List<Type> types)
    {
        if (TryLoadAssembly(name) is not { } assembly)
            return;
        try
        {
            types.AddRange(assembly.GetTypes());
        }
        catch (ReflectionTypeLoadException e)
        {
            types.AddRange(e.Types.OfType<Type>());
        }
    }

    /// <summary>Finds a type by its full name, with "+" or "." before nested types, or by its name with the assembly.</summary>
    public static Type? GetType(string name)
    {
        var own = AllTypes.Find(type =>
            type.FullName == name || GetFullQualifiedName(type) == name || type.AssemblyQualifiedName == name);
        try
        {
            return own ?? Type.GetType(name, throwOnError: false);
        }
        catch (FileLoadException)
        {
            // The text after the comma isn't a valid assembly name.
            return null;
        }
    }

    public static string GetFullQualifiedName(Type type) => (type.FullName ?? type.Name).Replace('+', '.');

    /// <summary>Returns the name as it is written in code, such as Pair&lt;Key,Value&gt;.</summary>
    public static string GenerateClassNameForType(Type type) =>
        type.GetGenericArguments() is { Length: > 0 } arguments
            ? $"{type.Name.Split('`')[0]}<{string.Join(",", arguments.Select(argument => argument.Name))}>"
            : type.Name;

    public static bool HasParameterlessConstructor(Type type) =>
        type.IsValueType || type.GetConstructor(NonStaticBindingFlags, Type.EmptyTypes) != null;

    public static List<Type> GetAllTypesThatExtend(
        Type baseType, bool includeEditorTypes = false, bool includeAbstract = false) =>
        AllTypes.FindAll(type => type != baseType && baseType.IsAssignableFrom(type) && (includeAbstract || !type.IsAbstract));

    public static IEnumerable<Type> GetAllTypesWithAttribute<T>(bool includeEditorTypes = false, bool inherit = true)
        where T : Attribute =>
        AllTypes.Where(type => type.IsDefined(typeof(T), inherit));

    /// <summary>Only finds methods that are marked directly and not those that are inherited.</summary>
    public static IEnumerable<MethodInfo> GetAllMethodsWithAttribute<T>(bool includeEditorTypes, BindingFlags flags)
        where T : Attribute =>
        AllTypes.SelectMany(type => type.GetMethods(flags | BindingFlags.DeclaredOnly)).Where(method =>
            method.IsDefined(typeof(T), false));

    /// <summary>Returns the fields of the type, followed by those of its base classes.</summary>
    public static IEnumerable<FieldInfo> GetAllFields(Type? type, BindingFlags flags)
    {
        for (; type != null && type != typeof(object); type = type.BaseType)
        {
            foreach (var field in type.GetFields(flags | BindingFlags.DeclaredOnly))
                yield return field;
        }
    }

    public static List<FieldInfo> GetFieldsWithAttribute<T>(Type type, BindingFlags flags)
        where T : Attribute =>
        GetAllFields(type, flags).Where(field => field.IsDefined(typeof(T), true)).ToList();

    public static T? GetFirstAttribute<T>(MemberInfo member, bool inherit = true)
        where T : Attribute =>
        member.GetCustomAttributes(typeof(T), inherit).FirstOrDefault() as T;

    public static FieldInfo? GetFieldRecursive(Type? type, string name, BindingFlags flags = DefaultBindingFlags) =>
        WithBaseTypes(type).Select(at => at.GetField(name, flags | BindingFlags.DeclaredOnly))
            .FirstOrDefault(field => field != null);

    public static MethodInfo? GetMethodRecursive(Type? type, string name, BindingFlags flags = DefaultBindingFlags) =>
        WithBaseTypes(type).Select(at => at.GetMethod(name, flags | BindingFlags.DeclaredOnly)).FirstOrDefault(method =>
            method != null);

    /// <summary>Returns whether the type and all types that contain it are public.</summary>
    public static bool IsPublicRecursive(Type type) =>
        type.DeclaringType is { } outer ? type.IsNestedPublic && IsPublicRecursive(outer) : type.IsPublic;

    public static object? GetFieldValue(object target, string fieldName, BindingFlags flags = DefaultBindingFlags) =>
        FieldOf(target, fieldName, flags).GetValue(target);

    public static void SetFieldValue(object target, string fieldName, object? value, BindingFlags flags = DefaultBindingFlags) =>
        FieldOf(target, fieldName, flags).SetValue(target, value);

    public static void CallMethod(
        object target, string methodName, object?[]? parameters = null, BindingFlags flags = DefaultBindingFlags) =>
        (GetMethodRecursive(target.GetType(), methodName, flags)
            ?? throw new MethodNotFoundException(target.GetType(), methodName))
            .Invoke(target, parameters);

    /// <summary>Methods of base types aren't found.</summary>
    public static void CallStaticMethod(
        Type type, string methodName, object?[]? parameters = null, BindingFlags flags = StaticBindingFlags) =>
        (type.GetMethod(methodName, flags) ?? throw new MethodNotFoundException(type, methodName)).Invoke(null, parameters);

    private static IEnumerable<Type> WithBaseTypes(Type? type)
    {
        for (; type != null; type = type.BaseType)
            yield return type;
    }

    private static FieldInfo FieldOf(object target, string name, BindingFlags flags) =>
        GetFieldRecursive(target.GetType(), name, flags) ?? throw new FieldNameNotFoundException(target.GetType(), name);

    public class FieldNameNotFoundException(Type type, string fieldName) : NullReferenceException
    {
        public Type Type { get; } = type;
        public string FieldName { get; } = fieldName;
        public override string Message => $"The requested fieldname ({FieldName}) not found in type {Type.FullName}";
    }

    public class MethodNotFoundException(Type type, string methodName) : NullReferenceException
    {
        public Type Type { get; } = type;
        public string MethodName { get; } = methodName;
        public override string Message => $"The requested method name ({MethodName}) not found in type {Type.FullName}";
    }
}
