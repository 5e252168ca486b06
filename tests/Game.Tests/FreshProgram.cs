using System.IO;
using System.Reflection;
using System.Runtime.Loader;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// Runs a static method as a program of its own: what the game keeps for as long as a process lives is new each time. Only
/// texts and numbers go in and out.
/// </summary>
internal sealed class FreshProgram() : AssemblyLoadContext(null, isCollectible: true)
{
    public static T Run<T>(Func<string[], T> method, params string[] arguments)
    {
        var program = new FreshProgram();
        try
        {
            var type = program.LoadFromAssemblyPath(typeof(FreshProgram).Assembly.Location).GetType(method.Method.DeclaringType!.FullName!)!;
            var copy = type.GetMethod(method.Method.Name, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)!;
            return (T)copy.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [arguments], null)!;
        }
        finally
        {
            program.Unload();
        }
    }

    protected override Assembly? Load(AssemblyName name)
    {
        string file = Path.Combine(AppContext.BaseDirectory, name.Name + ".dll");
        return name.Name!.StartsWith("Gloamcraft.", StringComparison.Ordinal) && File.Exists(file) ? LoadFromAssemblyPath(file) : null;
    }
}
