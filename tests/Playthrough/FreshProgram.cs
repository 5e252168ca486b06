using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Threading.Tasks;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Runs a lambda in a new process, in which the game's static state is fresh. The values that the lambda captures and returns are
/// passed as JSON: texts, numbers, lists and simple records.
/// </summary>
public static class FreshProgram
{
    internal const string Command = "--fresh";

    private const BindingFlags AllFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    private static readonly JsonSerializerOptions Json = new() { IncludeFields = true };

    public static void Run(Action program) => Start(program).GetAwaiter().GetResult();

    public static T Run<T>(Func<T> program) => Start(program).GetAwaiter().GetResult();

    /// <summary>Starts a program without waiting for it, so that several can run at the same time.</summary>
    public static Task Start(Action program) => Launch(program);

    public static async Task<T> Start<T>(Func<T> program) => (await Launch(program).ConfigureAwait(false)).Deserialize<T>(Json)!;

    /// <summary>
    /// Runs in the new process: executes the lambda that the file describes, and overwrites the file with the result.
    /// </summary>
    internal static int Serve(string file)
    {
        var order = JsonNode.Parse(File.ReadAllText(file))!;
        var assembly = (string)order["assembly"]!;
        AssemblyLoadContext.Default.Resolving += (context, name) =>
            Path.Combine(Path.GetDirectoryName(assembly)!, name.Name + ".dll") is var beside && File.Exists(beside)
                ? context.LoadFromAssemblyPath(beside)
                : null;
        var method = Assembly.LoadFrom(assembly).ManifestModule.ResolveMethod((int)order["method"]!)!;
        var outcome = new JsonObject();
        try
        {
            var target = method.IsStatic ? null : Unpack(order["target"], method.DeclaringType!, method.Module.Assembly);
            outcome["result"] =
                JsonSerializer.SerializeToNode(method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, [], null), Json);
        }
        catch (Exception error)
        {
            outcome["error"] = error is PlayException { IsWhole: true } ? error.Message : error.ToString();
        }
        File.WriteAllText(file, outcome.ToJsonString());
        Environment.Exit(0);
        return 0;
    }

    private static async Task<JsonNode?> Launch(Delegate program)
    {
        var assembly = program.Method.Module.Assembly;
        var order = new JsonObject
        {
            ["assembly"] = assembly.Location,
            ["method"] = program.Method.MetadataToken,
            ["target"] = Pack(program.Target, program.Method.DeclaringType!, assembly),
        };
        var file = Path.GetTempFileName();
        try
        {
            File.WriteAllText(file, order.ToJsonString());
            await Execute(file).ConfigureAwait(false);
            var outcome = JsonNode.Parse(File.ReadAllText(file))!;
            return outcome["error"] is { } error ? throw new PlayException((string)error!) { IsWhole = true } : outcome["result"];
        }
        finally
        {
            File.Delete(file);
        }
    }

    private static async Task Execute(string file)
    {
        var dotnet = Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet";
        using var program =
            new ChildProgram(new ProcessStartInfo(dotnet, [typeof(FreshProgram).Assembly.Location, Command, file]));
        if (await program.WaitForFault().ConfigureAwait(false) is { } fault)
            throw new PlayException(fault);
    }

    private static JsonNode? Pack(object? value, Type type, Assembly home) => value == null ? null
        : IsOwn(type, home) ? new JsonObject(FieldsOf(type).Select(field =>
            KeyValuePair.Create(field.Name, Pack(field.GetValue(value), field.FieldType, home))))
        : JsonSerializer.SerializeToNode(value, type, Json);

    private static object? Unpack(JsonNode? packed, Type type, Assembly home)
    {
        if (packed == null || !IsOwn(type, home))
            return packed.Deserialize(type, Json);
        var value = RuntimeHelpers.GetUninitializedObject(type);
        foreach (var field in FieldsOf(type))
            field.SetValue(value, Unpack(packed[field.Name], field.FieldType, home));
        return value;
    }

    /// <summary>Whether objects of this type are copied field by field, as closures and test classes are.</summary>
    private static bool IsOwn(Type type, Assembly home) => type.Assembly == home && type is { IsClass: true, IsArray: false };

    /// <summary>
    /// Returns the fields to copy. Closures also have fields in which the compiler caches lambdas. These are left out, because
    /// they are created again when needed.
    /// </summary>
    private static IEnumerable<FieldInfo> FieldsOf(Type? type) => type == null ? [] :
        type.GetFields(AllFields | BindingFlags.DeclaredOnly).Where(field => !field.FieldType.IsAssignableTo(typeof(Delegate)))
            .Concat(FieldsOf(type.BaseType));
}
