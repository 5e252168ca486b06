using System.Collections;
using System.Linq;
using System.Reflection;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Gloamcraft.Protocol.Tests;

/// <summary>The same messages in the standard implementation, for comparison.</summary>
internal static class Peers
{
    public static readonly MessageCodec[] Codecs = [new Serializer(), new ChatSerializer(), new AnalyticsSerializer()];

    /// <summary>Our message types, with the standard implementation's description of each.</summary>
    public static readonly List<(MessageCodec Codec, Type Type, MessageDescriptor Peer)> Messages = FindMessages();

    private static List<(MessageCodec, Type, MessageDescriptor)> FindMessages()
    {
        var found = new List<(MessageCodec, Type, MessageDescriptor)>();
        void Add(MessageDescriptor peer, string outer)
        {
            var type = typeof(Serializer).Assembly.GetType("Gloamcraft.Protocol." + outer + peer.Name, true)!;
            found.Add((Codecs.Single(c => c.GetKeyImpl(type) >= 0), type, peer));
            foreach (var nested in peer.NestedTypes)
                Add(nested, outer + peer.Name + "+");
        }
        foreach (var file in typeof(Peer.UserInfo).Assembly.GetTypes().Where(t =>
            t.Name.EndsWith("Reflection") && t.Namespace == "Peer"))
        {
            foreach (var message in ((FileDescriptor)file.GetProperty("Descriptor")!.GetValue(null)!).MessageTypes)
                Add(message, "");
        }
        return found;
    }

    /// <summary>
    /// Returns a message with random values in its fields. No value equals the default, so that both implementations write it.
    /// </summary>
    public static Google.Protobuf.IMessage Fill(MessageDescriptor type, Random random, double share = 0.9, int depth = 0)
    {
        var message = (Google.Protobuf.IMessage)Activator.CreateInstance(type.ClrType)!;
        foreach (var field in type.Fields.InDeclarationOrder())
        {
            if (random.NextDouble() > share && !field.IsRequired)
                continue;
            if (field.IsRepeated)
            {
                var list = (IList)field.Accessor.GetValue(message);
                for (var i = random.Next(depth > 2 ? 2 : 4); i > 0; i--)
                    list.Add(Value(field, random, share, depth));
            }
            else
            {
                object value;
                do
                    value = Value(field, random, share, depth);
                while (value.Equals(field.Accessor.GetValue(message)));
                field.Accessor.SetValue(message, value);
            }
        }
        return message;
    }

    private static object Value(FieldDescriptor field, Random random, double share, int depth) => field.FieldType switch
    {
        FieldType.Int32 => (int)(random.NextInt64() >> random.Next(33, 63)) * (random.Next(4) == 0 ? -1 : 1),
        FieldType.Int64 => (random.NextInt64() >> random.Next(62)) * (random.Next(4) == 0 ? -1 : 1),
        FieldType.UInt64 => (ulong)random.NextInt64(long.MinValue, long.MaxValue) >> random.Next(63),
        FieldType.Bool => random.Next(2) == 0,
        FieldType.Float => random.NextSingle() * 100 - 50,
        FieldType.Double => random.NextDouble() * 1e9 - 5e8,
        FieldType.String => Text(random),
        FieldType.Bytes => ByteString.CopyFrom(Bytes(random)),
        FieldType.Enum =>
            Enum.ToObject(field.EnumType.ClrType, field.EnumType.Values[random.Next(field.EnumType.Values.Count)].Number),
        _ => Fill(field.MessageType, random, share, depth + 1),
    };

    private static byte[] Bytes(Random random)
    {
        var bytes = new byte[random.Next(20)];
        random.NextBytes(bytes);
        return bytes;
    }

    private static string Text(Random random)
    {
        string[] pieces = ["Quindle", "ü", "魔法", "🧙", " ", "x", new('y', 90)];
        return string.Concat(Enumerable.Range(0, random.Next(5)).Select(_ => pieces[random.Next(pieces.Length)]));
    }

    /// <summary>Returns the first field in which the two messages differ, or null.</summary>
    public static string? Difference(object ours, Google.Protobuf.IMessage theirs)
    {
        foreach (var field in theirs.Descriptor.Fields.InDeclarationOrder())
        {
            var property = ours.GetType().GetProperty(field.Name, BindingFlags.Public | BindingFlags.Instance)!;
            var mine = property.GetValue(ours);
            var other = field.Accessor.GetValue(theirs);
            if (field.IsRepeated)
            {
                var left = (IList)mine!;
                var right = (IList)other;
                if (left.Count != right.Count)
                    return $"{field.FullName}: {left.Count} and {right.Count} elements";
                for (var i = 0; i < left.Count; i++)
                {
                    if (Difference(field, left[i], right[i]) is { } inner)
                        return inner;
                }
            }
            else if (Difference(field, mine, other) is { } inner)
            {
                return inner;
            }
        }
        return null;
    }

    private static string? Difference(FieldDescriptor field, object? mine, object? other)
    {
        if (field.FieldType == FieldType.Message && mine != null && other != null)
            return Difference(mine, (Google.Protobuf.IMessage)other);
        var equal = field.FieldType switch
        {
            FieldType.Enum => Convert.ToInt32(mine) == Convert.ToInt32(other),
            FieldType.Bytes => ((byte[]?)mine ?? []).AsSpan().SequenceEqual(((ByteString)other!).Span),
            _ => Equals(mine, other),
        };
        return equal ? null : $"{field.FullName}: {mine} and {other}";
    }
}
