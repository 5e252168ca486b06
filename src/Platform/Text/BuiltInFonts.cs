using System.IO;
using SkiaSharp;

namespace Gloamcraft.Platform;

/// <summary>The typefaces that travel inside this assembly.</summary>
internal static class BuiltInFonts
{
    static readonly Dictionary<string, SKTypeface?> faces = new();

    public static SKTypeface? Find(string family, FontStyle style) =>
        family.Equals(Font.DefaultFamily, StringComparison.OrdinalIgnoreCase)
            ? Load(style.HasFlag(FontStyle.Bold) ? "Inter-Bold.ttf" : "Inter-Regular.ttf")
            : null;

    static SKTypeface? Load(string file)
    {
        lock (faces)
        {
            if (faces.TryGetValue(file, out var known))
                return known;
            using Stream? stream = typeof(BuiltInFonts).Assembly.GetManifestResourceStream(file);
            return faces[file] = stream == null ? null : SKTypeface.FromData(SKData.Create(stream));
        }
    }
}
