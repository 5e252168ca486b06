/*
 * Wraps a static method so that CommandHost can call it with words. The host picks a command by
 * IsCalled and ArgumentCount, then Run passes each argument through Convert and Parse before it
 * invokes the method. An argument that doesn't fit throws a CommandException, and exceptions of
 * the method itself arrive unwrapped, so the host can tell refusals from failures.
 */
using System.Globalization;
using System.Linq;
using System.Reflection;

namespace Gloamcraft.Framework;

/// <summary>A method that can be called by a line of text.</summary>
public sealed class Command
{
    private readonly MethodInfo method;
    private readonly ParameterInfo[] parameters;

    internal Command(MethodInfo method, ExecutableCommandAttribute mark)
    {
        parameters = method.GetParameters();
        this.method = method;
        FullName = $"{method.DeclaringType!.Name}.{method.Name}";
        Name = mark.ClassPrefix ? FullName : mark.Prefix + method.Name;
    }

    public string Name { get; }

    /// <summary>The name with its class, which distinguishes commands of the same name.</summary>
    public string FullName { get; }

    public int ArgumentCount => parameters.Length;

    public string Usage => string.Join(' ', parameters.Select(parameter => $"<{parameter.Name}>").Prepend(Name));

    internal bool IsCalled(string name) =>
        name.Equals(Name, StringComparison.OrdinalIgnoreCase) || name.Equals(FullName, StringComparison.OrdinalIgnoreCase);

    internal IEnumerable<string> SuggestionsFor(int argument)
    {
        // A suggestion attribute for this argument takes precedence over the values of its type,
        // even if its provider returns nothing.
        if (method.GetCustomAttributes<CommandSuggestionAttribute>().FirstOrDefault(mark =>
            mark.Argument == argument) is { } listed)
        {
            return listed.GetSuggestions() ?? [];
        }
        // An index behind the last parameter gives a null type and so no suggestions.
        var type = parameters.ElementAtOrDefault(argument)?.ParameterType;
        return type is { IsEnum: true } ? Enum.GetNames(type) : type == typeof(bool) ? ["true", "false"] : [];
    }

    /// <param name="arguments">Texts, or objects that another command has returned.</param>
    internal object? Run(IEnumerable<object?> arguments) => method.Invoke(
        null, BindingFlags.DoNotWrapExceptions, null, [.. arguments.Zip(parameters, Convert)], CultureInfo.InvariantCulture);

    /// <summary>
    /// An object from an earlier result is passed on unchanged if its type fits. Anything else is
    /// turned into text and parsed, so a null argument becomes "", which a string parameter accepts
    /// and an int parameter refuses.
    /// </summary>
    private object? Convert(object? argument, ParameterInfo parameter)
    {
        var type = parameter.ParameterType;
        if (type.IsInstanceOfType(argument))
            return argument;
        var word = CommandHost.TextOf(argument);
        return Parse(word, type)
            ?? throw new CommandException($"<{parameter.Name}> must be {Describe(type)}, not '{word}': {Usage}");
    }

    /// <summary>
    /// Null means that the word doesn't fit the type.
    /// </summary>
    private static object? Parse(string word, Type type)
    {
        var culture = CultureInfo.InvariantCulture;
        // Enumerations must be handled first, because their type code is that of the underlying
        // number.
        if (type.IsEnum)
        {
            // TryParse also accepts any number as text, so IsDefined is needed to refuse "7" when
            // no member has that value.
            return Enum.TryParse(type, word, ignoreCase: true, out var member) && Enum.IsDefined(type, member) ? member
                : null;
        }
        return Type.GetTypeCode(type) switch
        {
            TypeCode.String => word,
            TypeCode.Boolean when bool.TryParse(word, out var truth) => truth,
            TypeCode.Int32 when int.TryParse(word, culture, out var number) => number,
            TypeCode.Int64 when long.TryParse(word, culture, out var number) => number,
            TypeCode.Single when float.TryParse(word, NumberStyles.Float, culture, out var number) && float.IsFinite(number) =>
                number,
            _ => null,
        };
    }

    private static string Describe(Type type) => type.IsEnum ? $"a name of {type.Name}" : Type.GetTypeCode(type) switch
    {
        TypeCode.Boolean => "true or false",
        TypeCode.Int32 or TypeCode.Int64 => "a whole number",
        TypeCode.Single => "a number",
        _ => $"an earlier result ({CommandHost.LastResultWord}) of the kind {type.Name}",
    };
}
