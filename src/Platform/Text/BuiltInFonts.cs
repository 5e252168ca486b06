/*
 * Serves the default family from font files inside an assembly that is itself embedded as a
 * resource. Find maps a style to a file name, Load opens that file once and keeps the typeface,
 * and Read finds its bytes by walking the PE headers and the resource's index.
 */
using System.IO;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using SkiaSharp;

namespace Gloamcraft.Platform;

/// <summary>
/// The fonts that are shipped with the program. They are resources of a NuGet package, whose assembly is embedded as a file. None
/// of its code is loaded.
/// </summary>
public static class BuiltInFonts
{
    private const string Container = "Inter.dll";

    private static readonly Dictionary<string, SKTypeface> Faces = new();

    /// <summary>
    /// Italic has no file here, so it gets the upright face of the same weight, and
    /// FontFaces.Matches asks for slanting because that face isn't italic.
    /// </summary>
    public static SKTypeface? Find(string family, FontStyle style) =>
        family.Equals(Font.DefaultFamily, StringComparison.OrdinalIgnoreCase)
            ? Load(style.HasFlag(FontStyle.Bold) ? "Inter-Bold.ttf" : "Inter-Regular.ttf")
            : null;

    public static bool Has(int character) =>
        Find(Font.DefaultFamily, FontStyle.Normal)!.GlyphOf(character) != 0
        && Find(Font.DefaultFamily, FontStyle.Bold)!.GlyphOf(character) != 0;

    private static SKTypeface Load(string file)
    {
        // The lock also covers the loading, so that two threads can't create the same typeface
        // twice.
        lock (Faces)
        {
            if (!Faces.TryGetValue(file, out var face))
                Faces[file] = face = SKTypeface.FromData(SKData.CreateCopy(Read(file)));
            return face;
        }
    }

    /// <summary>
    /// The span points into the embedded resource's own memory; Load copies it into SKData.
    /// </summary>
    private static unsafe ReadOnlySpan<byte> Read(string file)
    {
        var stream = (UnmanagedMemoryStream)typeof(BuiltInFonts).Assembly.GetManifestResourceStream(Container)!;
        using var container = new PEReader(stream.PositionPointer, (int)stream.Length);
        var resources = container.GetSectionData(container.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress);
        var first = container.GetMetadataReader().ManifestResources.GetEnumerator();
        first.MoveNext();
        var offset = (int)container.GetMetadataReader().GetManifestResource(first.Current).Offset;
        // The resource contains its length, the length of the index, the index and the files.
        var reader = resources.GetReader(offset, resources.Length - offset);
        reader.ReadInt32();
        // The left operand is read first, so Offset is already 8. With an index of 100 bytes, the
        // files begin at 108, counted from the start of the resource.
        var files = reader.ReadInt32() + reader.Offset;
        reader.ReadInt32();
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var name = reader.ReadSerializedString()!;
            var start = files + reader.ReadInt32();
            var length = reader.ReadInt32();
            if (Path.GetFileName(name) == file)
                return new ReadOnlySpan<byte>(reader.StartPointer + start, length);
        }
        throw new FileNotFoundException($"The built-in fonts have no {file}.");
    }
}
