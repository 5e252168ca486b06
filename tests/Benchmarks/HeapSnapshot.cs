using System.IO;
using System.Linq;
using Microsoft.Diagnostics.Runtime;

namespace Gloamcraft.Benchmarks;

/// <summary>The objects that are left in this process after a garbage collection.</summary>
internal sealed class HeapSnapshot : IDisposable
{
    private readonly DataTarget process;
    private readonly ClrRuntime runtime;

    public HeapSnapshot()
    {
        // Finalizers release further objects.
        for (var i = 0; i < 3; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        process = DataTarget.CreateSnapshotAndAttach(Environment.ProcessId);
        var library = Path.Combine(Path.GetDirectoryName(typeof(object).Assembly.Location)!, "libmscordaccore.so");
        runtime = process.ClrVersions[0].CreateRuntime(library, ignoreMismatch: true);
        // The interned names do not count as new strings in the next snapshot.
        Counts = Objects.CountBy(one => one.Type?.Name ?? "").ToDictionary(type => string.Intern(type.Key), type => type.Value);
    }

    /// <summary>The number of objects of each type.</summary>
    public Dictionary<string, int> Counts { get; }

    /// <summary>
    /// Generation 0 holds only what was created after the garbage collection, and frozen segments hold constants of the code.
    /// </summary>
    private IEnumerable<ClrObject> Objects => runtime.Heap.Segments
        .Where(part => part.Kind is not (GCSegmentKind.Generation0 or GCSegmentKind.Frozen))
        .SelectMany(part => part.EnumerateObjects()).Where(one => !one.IsFree);

    public static Dictionary<string, int> Count()
    {
        using var now = new HeapSnapshot();
        return now.Counts;
    }

    /// <summary>Returns the types of the objects that keep one of the type's objects in memory.</summary>
    /// <param name="newer">How many objects of the type are newer.</param>
    public string HoldersOf(string type, int newer)
    {
        var found = Objects.Where(one => one.Type?.Name == type).ElementAt(Counts[type] - 1 - newer);
        var holders = new Stack<string>();
        var path = new GCRoot(runtime.Heap, [found.Address]).EnumerateRootPaths().FirstOrDefault().Path;
        for (var link = path; link != null; link = link.Next)
            holders.Push(runtime.Heap.GetObjectType(link.Object)?.Name ?? "");
        return string.Join(" < ", holders.Skip(1).Take(8));
    }

    public void Dispose()
    {
        runtime.Dispose();
        process.Dispose();
    }
}
