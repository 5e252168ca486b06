using System.Linq;
using System.Reflection;
using System.Reflection.Emit;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>
/// Collects the names used by the program's code: strings, classes that it creates, and parameters of animations and sounds.
/// </summary>
internal sealed class ProgramCode
{
    private const BindingFlags Declared = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static
        | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<short, OpCode> Codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    /// <summary>The last string before a call of one of these methods is the name of a parameter.</summary>
    private static readonly HashSet<string> Setters = ["Hash", "SetTrigger", "SetFloat", "SetBool", "SetInteger"];

    /// <summary>Methods with these prefixes search for an object and do not create one.</summary>
    private static readonly string[] Searches = ["Get", "Find", "TryGet", "Expect", "OfType", "Cast", "Is", "All", "Any"];

    public ProgramCode(IEnumerable<Assembly> assemblies)
    {
        foreach (var type in assemblies.SelectMany(assembly => assembly.GetTypes()))
        {
            Types.Add(type);
            if (type.IsEnum)
                Members.UnionWith(Enum.GetNames(type));
            foreach (var method in type.GetMembers(Declared).OfType<MethodBase>())
                Read(method);
        }
    }

    public List<Type> Types { get; } = [];
    public HashSet<string> Members { get; } = new(StringComparer.OrdinalIgnoreCase);
    public HashSet<string> Strings { get; } = new(StringComparer.OrdinalIgnoreCase);
    public HashSet<Type> Made { get; } = [];

    /// <summary>The parameters that code sets on state machines, with the class that sets them.</summary>
    public HashSet<(string Name, string By)> Parameters { get; } = [];

    /// <summary>The parameters that code sets on the sound system, with the class that sets them.</summary>
    public HashSet<(string Name, string By)> SoundParameters { get; } = [];

    private static bool IsWithin(Type? type, Type outer) =>
        type != null && (type == outer || IsWithin(type.DeclaringType, outer));

    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    private void Read(MethodBase method)
    {
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } bytes)
            return;
        var last = "";
        for (var at = 0; at < bytes.Length;)
        {
            var code = Codes[bytes[at] == 0xFE ? (short)(0xFE00 | bytes[++at]) : bytes[at]];
            at++;
            if (code.OperandType == OperandType.InlineString)
                Strings.Add(last = method.Module.ResolveString(BitConverter.ToInt32(bytes, at)));
            else if (code.OperandType is OperandType.InlineMethod or OperandType.InlineTok)
                Note(method, Resolve(method, BitConverter.ToInt32(bytes, at)), last);
            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(bytes, at),
                _ => 4,
            };
        }
    }

    private static MemberInfo? Resolve(MethodBase method, int token) => method.Module.ResolveMember(
        token, method.DeclaringType?.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null);

    private void Note(MethodBase caller, MemberInfo? named, string last)
    {
        var self = caller.DeclaringType!;
        void Make(Type? type)
        {
            type = type is { IsGenericType: true } ? type.GetGenericTypeDefinition() : type;
            if (type != null && !IsWithin(self, type))
                Made.Add(type);
        }

        if (named is Type type)
            Make(type);
        if (named is not MethodBase called)
            return;
        // A class whose static members are used may create its own instance.
        if (called is ConstructorInfo || called.IsStatic)
            Make(called.DeclaringType);
        foreach (var argument in called.DeclaringType?.GetGenericArguments() ?? [])
            Make(argument);
        if (called.IsGenericMethod && !Array.Exists(Searches, search => called.Name.StartsWith(search, StringComparison.Ordinal)))
            Array.ForEach(called.GetGenericArguments(), Make);

        if (last == "" || self.Assembly == typeof(StateMachine).Assembly
            || called.GetParameters() is not [{ ParameterType: var first }, ..] || first != typeof(string))
        {
            return;
        }
        if (called.DeclaringType!.Name is nameof(StateMachine) or nameof(StateNames) && Setters.Contains(called.Name))
            Parameters.Add((last, Outermost(self).Name));
        else if (called.DeclaringType == typeof(AudioSystem) && called.Name is "SetParameter" or "SetSwitch")
            SoundParameters.Add((last, Outermost(self).Name));
    }
}
