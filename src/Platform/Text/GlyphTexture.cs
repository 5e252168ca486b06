/*
 * Caches glyphs by symbol, size and style. Get looks up an entry and falls back to Request, which
 * renders what is missing, finds room on a shelf and enlarges the texture if necessary. Entries
 * hold pixel positions, and Get derives texture coordinates from the current size, so entries
 * survive growth, but coordinates that were handed out earlier don't. Grow and StartOver therefore
 * set a flag, and Announce raises the font's event once the adding is done.
 */
namespace Gloamcraft.Platform;

/// <summary>
/// The rendered characters of a font, packed in rows into one texture. The texture grows when it is full. When it has reached its
/// maximum size, all characters are removed, and an event tells users to request theirs again.
/// </summary>
internal sealed class GlyphTexture(Font font)
{
    private const int FirstSide = 1024;
    private const int LargestSide = 4096;
    /// <summary>
    /// The distance in pixels between characters. It prevents neighbours from being visible when the text is scaled.
    /// </summary>
    private const int Gap = 2;

    private readonly Dictionary<long, Entry> entries = new();

    /// <summary>Numbers for symbols of several characters. They are larger than any single character.</summary>
    private readonly Dictionary<string, int> sequences = new();
    private readonly List<Shelf> shelves = new();
    private int freeFrom = Gap;
    private bool rebuilt;
    /// <summary>
    /// True while handlers of the event run. Their requests then neither start over nor raise the
    /// event again from within.
    /// </summary>
    private bool announcing;
    private int lastRebuild = -1;
    private Texture? texture;

    private struct Shelf
    {
        public int Y;
        public int Height;
        public int FreeFrom;
    }

    private struct Entry
    {
        public GlyphInfo Info;
        public int X;
        public int Y;
        public bool Exists;
    }

    public Texture Texture => texture ??= new Texture(FirstSide, FirstSide, font.Name);

    public void Request(ReadOnlySpan<char> text, int size, FontStyle style)
    {
        if (size <= 0)
            return;
        // Starting over while handlers run would remove the characters that earlier handlers have
        // just requested, so during the event whatever doesn't fit is left out.
        if (!TryAddAll(text, size, style) && !announcing)
        {
            StartOver();
            TryAddAll(text, size, style);
        }
        Announce();
    }

    public bool Get(ReadOnlySpan<char> symbol, int size, FontStyle style, out GlyphInfo info)
    {
        if (!entries.TryGetValue(Key(symbol, size, style), out var entry))
        {
            Request(symbol, size, style);
            // The key must be computed again: Request may have started over, which clears the
            // numbers of sequences, so that the same symbol can have a new one.
            entries.TryGetValue(Key(symbol, size, style), out entry);
        }
        info = entry.Info;
        if (info.GlyphWidth > 0)
            SetCorners(ref info, entry.X, entry.Y);
        return entry.Exists;
    }

    /// <summary>Removes all characters after the font families have changed.</summary>
    public void Forget()
    {
        if (entries.Count == 0)
            return;
        StartOver();
        Announce();
    }

    /// <summary>
    /// The size is above bit 33, the style in bits 32 and 33, and the symbol in the lower 32 bits.
    /// Size 16, bold and 'A' give 16 * 2^34 + 2^32 + 65.
    /// </summary>
    private long Key(ReadOnlySpan<char> symbol, int size, FontStyle style) =>
        (long)size << 34 | (long)style << 32 | (uint)(symbol.Length == 1 ? symbol[0] : NumberOf(symbol));

    private int NumberOf(ReadOnlySpan<char> sequence)
    {
        var known = sequences.GetAlternateLookup<ReadOnlySpan<char>>();
        // The first sequence gets 65536, just above the largest char. The lookup by span creates a
        // string only for a new sequence. Numbers are part of the keys, so this dictionary may
        // only be cleared together with the entries.
        if (!known.TryGetValue(sequence, out var number))
            known[sequence] = number = char.MaxValue + 1 + sequences.Count;
        return number;
    }

    private void SetCorners(ref GlyphInfo info, int x, int y)
    {
        float left = (float)x / texture!.PixelWidth, right = (float)(x + info.GlyphWidth) / texture.PixelWidth;
        float bottom = (float)y / texture.PixelHeight, top = (float)(y + info.GlyphHeight) / texture.PixelHeight;
        info.UvBottomLeft = new Vector2(left, bottom);
        info.UvBottomRight = new Vector2(right, bottom);
        info.UvTopLeft = new Vector2(left, top);
        info.UvTopRight = new Vector2(right, top);
    }

    /// <summary>Returns false when the texture is full and can't grow.</summary>
    private bool TryAddAll(ReadOnlySpan<char> text, int size, FontStyle style)
    {
        for (int i = 0, length; i < text.Length; i += length)
        {
            length = TextElements.GlyphLengthAt(text, i);
            var symbol = text.Slice(i, length);
            var key = Key(symbol, size, style);
            // Stops at the first symbol without room; those before it stay in the texture.
            if (!entries.ContainsKey(key) && !TryAdd(key, symbol, size, style))
                return false;
        }
        return true;
    }

    private bool TryAdd(long key, ReadOnlySpan<char> symbol, int size, FontStyle style)
    {
        using var drawing = GlyphDrawing.Make(font.Faces, symbol, size, style);
        if (drawing == null || Math.Max(drawing.Info.GlyphWidth, drawing.Info.GlyphHeight) > LargestSide / 2)
        {
            // The empty entry remembers that there is nothing to draw, or that the glyph is larger
            // than 2048 pixels, so that it isn't rendered on each request.
            entries[key] = default;
            return true;
        }
        var entry = new Entry { Info = drawing.Info, Exists = true };
        if (entry.Info.GlyphWidth > 0)
        {
            // Each round enlarges one side, until the glyph fits or the largest size is reached.
            // In the latter case no entry is stored.
            while (!FindRoom(entry.Info.GlyphWidth, entry.Info.GlyphHeight, out entry.X, out entry.Y))
            {
                if (!Grow())
                    return false;
            }
            Texture.SetPixels(entry.X, entry.Y, entry.Info.GlyphWidth, entry.Info.GlyphHeight, drawing.Pixels);
        }
        entries[key] = entry;
        return true;
    }

    private bool FindRoom(int width, int height, out int x, out int y)
    {
        for (var i = 0; i < shelves.Count; i++)
        {
            var shelf = shelves[i];
            // A shelf accepts only glyphs that waste little of its height: one of 20 pixels takes
            // heights from 15 to 20.
            if (height > shelf.Height || height < shelf.Height * 3 / 4 || shelf.FreeFrom + width + Gap > Texture.PixelWidth)
                continue;
            x = shelf.FreeFrom;
            y = shelf.Y;
            shelf.FreeFrom += width + Gap;
            shelves[i] = shelf;
            return true;
        }
        x = Gap;
        y = freeFrom;
        if (freeFrom + height + Gap > Texture.PixelHeight || width + 2 * Gap > Texture.PixelWidth)
            return false;
        // The new shelf is exactly as high as its first glyph. With a width of 10, the next glyph
        // on it begins at 14.
        shelves.Add(new Shelf { Y = freeFrom, Height = height, FreeFrom = Gap + width + Gap });
        freeFrom += height + Gap;
        return true;
    }

    private bool Grow()
    {
        int width = Texture.PixelWidth, height = Texture.PixelHeight;
        if (height >= LargestSide)
            return false;
        // The pixels are saved before resizing and written back at the same corner, so the
        // positions in the entries remain right. The sizes go from 1024 by 1024 to 2048 by 1024,
        // 2048 by 2048, 4096 by 2048 and 4096 by 4096.
        var pixels = Texture.Pixels.ToArray();
        Texture.Resize(width > height ? width : width * 2, width > height ? height * 2 : height);
        if (pixels.Length > 0)
            Texture.SetPixels(0, 0, width, height, pixels);
        rebuilt = true;
        return true;
    }

    private void StartOver()
    {
        entries.Clear();
        sequences.Clear();
        shelves.Clear();
        freeFrom = Gap;
        Texture.Resize(Texture.PixelWidth, Texture.PixelHeight);
        rebuilt = true;
        // Warns only if the previous restart was in the frame just before. A second one in the
        // same frame gives 0 and stays silent.
        if (lastRebuild >= 0 && Clock.Frame - lastRebuild == 1)
            EngineLog.Warning($"The texture of font '{font.Name}' is rebuilt in every frame: too many characters and sizes.");
        lastRebuild = Clock.Frame;
    }

    /// <summary>Raises the event. Its handlers request their characters again, which may enlarge the texture once more.</summary>
    private void Announce()
    {
        if (announcing)
            return;
        announcing = true;
        try
        {
            // Handlers can set the flag again by their requests. Three rounds keep this from going
            // on forever; a flag that is still set is handled by the next call.
            for (var round = 0; rebuilt && round < 3; round++)
            {
                rebuilt = false;
                font.RaiseTextureRebuilt();
            }
        }
        finally
        {
            // Without this, an exception in a handler would suppress all later events and
            // restarts.
            announcing = false;
        }
    }
}
