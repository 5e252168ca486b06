/*
 * Gathers the codec's errors in methods that always throw, so that ProtoReader and ProtoWriter
 * need only a call where a check fails, and the compiler's null analysis ends there.
 */
using System.Diagnostics.CodeAnalysis;

namespace Gloamcraft.Protocol;

/// <summary>Thrown when a message can't be written or the data isn't a valid message.</summary>
public sealed class CodecException : Exception
{
    public CodecException(string message) : base(message)
    {
    }

    [DoesNotReturn]
    internal static void Missing(string type) => throw new CodecException($"There is no {type} to write.");

    /// <summary>
    /// The return type only lets the call stand where an int is expected.
    /// </summary>
    [DoesNotReturn]
    internal static int Undeclared<T>(T value) where T : struct, Enum =>
        throw new CodecException($"{typeof(T).Name} has no member with the value {value:D}.");

    [DoesNotReturn]
    internal static void NoKey(Type type) => throw new CodecException($"{type} is no type of this codec.");

    [DoesNotReturn]
    internal static void CutShort() => throw new CodecException("A value runs past the end of its message.");

    [DoesNotReturn]
    internal static void Malformed(string what) => throw new CodecException(what);

    /// <summary>
    /// The lowest three bits are the wire type: key 30 is reported as field 3 with wire type 6.
    /// </summary>
    [DoesNotReturn]
    internal static void WrongWireType(uint key) =>
        throw new CodecException($"Field {key >> 3} cannot be read from the wire type {key & 7}.");
}
