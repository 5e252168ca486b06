namespace Gloamcraft.Base;

/// <summary>Where the streams report what is a fault of the program, not of the data.</summary>
internal static class StreamErrors
{
    [Shell] public static void Report(string message) => Console.Error.WriteLine(message);
}
