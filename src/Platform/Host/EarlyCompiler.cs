using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Threading.Tasks;

namespace Gloamcraft.Platform;

/// <summary>
/// The runtime compiles a method when it is first called, which is some thousand times in the frame that opens a new screen.
/// This has it done before, on a core that would idle. None of the code is run by that.
/// </summary>
public static class EarlyCompiler
{
    /// <summary>With fewer, the work would take from the frames what it is meant to give them.</summary>
    private const int LeastCores = 4;

    private const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>In the order given. What is generic is left for its first call: only that tells the type arguments.</summary>
    public static Task Compile(params Assembly[] assemblies) => Environment.ProcessorCount < LeastCores
        ? Task.CompletedTask
        : Task.Factory.StartNew(() => Array.ForEach(assemblies, CompileAll), TaskCreationOptions.LongRunning);

    private static void CompileAll(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes().Where(type => !type.ContainsGenericParameters))
        {
            foreach (var method in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)))
            {
                if (!method.ContainsGenericParameters && method.GetMethodBody() != null)
                    Prepare(method);
            }
        }
    }

    private static void Prepare(MethodBase method)
    {
        // A virtual method is passed over unless its entry point has been asked for.
        method.MethodHandle.GetFunctionPointer();
        RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}
