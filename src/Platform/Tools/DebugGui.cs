namespace Gloamcraft.Platform;

/// <summary>
/// Buttons, labels and a text field for developer tools. They are only visible in frames in which they are called, so they must
/// be called in every update. Each is placed to the right of the previous one, and the first one at the top left corner.
/// </summary>
public static class DebugGui
{
    private const int Space = 6;

    private static readonly Color ButtonColor = new(0.2f, 0.2f, 0.25f, 0.85f);
    private static readonly Color PressedColor = new(0.45f, 0.4f, 0.2f, 0.95f);
    private static readonly DebugQuads Boxes = new(), Letters = new();

    private static int frame = -1;
    private static float x, y;
    private static Vector2 pressedAt;
    private static OnScreenKeyboard? keyboard;

    /// <summary>In pixels.</summary>
    public static float RowHeight { get; set; } = 40;

    /// <summary>Begins a new row.</summary>
    public static void NextRow() => MoveTo(0, Pen.y + RowHeight + Space);

    /// <summary>The position is measured from the top left corner of the screen.</summary>
    public static void MoveTo(float left, float top)
    {
        BeginFrame();
        x = left;
        y = top;
    }

    public static void Gap(float width) => x = Pen.x + width;

    public static void Label(string text) => Write(text, Take(WidthOf(text)));

    /// <summary>Returns true in the frame in which the button is released.</summary>
    public static bool Button(string text) => Button(text, WidthOf(text));

    /// <summary>Returns the text including the input of this frame. Pressing the field opens the keyboard.</summary>
    public static string TextField(string text, float width)
    {
        if (keyboard is { Active: true })
            text = keyboard.Text;
        if (Button(keyboard is { Active: true } ? text.Insert(keyboard.Editor.Caret, "|") : text, width))
            keyboard = OnScreenKeyboard.Open(text);
        return text;
    }

    private static Vector2 Pen
    {
        get
        {
            BeginFrame();
            return new Vector2(x, y);
        }
    }

    private static int FontSize => (int)(RowHeight / 2);

    internal static void Forget()
    {
        frame = -1;
        keyboard = null;
    }

    /// <summary>Must be called after everything else was drawn.</summary>
    internal static void Draw()
    {
        if (frame != Clock.Frame)
            return;
        var font = DebugQuads.Font;
        Boxes.Draw(null, font);
        Letters.Draw(font.Texture, font);
    }

    private static bool Button(string text, float width)
    {
        var box = Take(width);
        var pointer = new Vector2(Input.PointerPosition.x, Screen.Height - 1 - Input.PointerPosition.y);
        var touched = box.Contains(pointer) && box.Contains(pressedAt);
        Boxes.Add(box, touched && Input.IsHeld(0) ? PressedColor : ButtonColor, default, Vector2.One);
        Write(text, box);
        return touched && Input.WentUp(0);
    }

    private static void BeginFrame()
    {
        if (frame == Clock.Frame)
            return;
        frame = Clock.Frame;
        x = 0;
        y = 0;
        Boxes.Clear();
        Letters.Clear();
        if (Input.WentDown(0))
            pressedAt = new Vector2(Input.PointerPosition.x, Screen.Height - 1 - Input.PointerPosition.y);
    }

    private static Rect Take(float width)
    {
        var place = new Rect(Pen.x, Pen.y, width, RowHeight);
        x += width + Space;
        return place;
    }

    private static float WidthOf(string text)
    {
        float width = FontSize;
        for (int i = 0, length; i < text.Length; i += length)
        {
            length = TextElements.GlyphLengthAt(text, i);
            width += DebugQuads.Font.Glyph(text.AsSpan(i, length), FontSize, FontStyle.Normal, out var glyph) ? glyph.Advance : 0;
        }
        return width;
    }

    private static void Write(string text, Rect box)
    {
        var left = box.x + FontSize / 2f;
        var baseLine = box.y + box.height / 2 + FontSize * 0.36f;
        for (int i = 0, length; i < text.Length; i += length)
        {
            length = TextElements.GlyphLengthAt(text, i);
            if (!DebugQuads.Font.Glyph(text.AsSpan(i, length), FontSize, FontStyle.Normal, out var glyph))
                continue;
            var place = new Rect(left + glyph.MinX, baseLine - glyph.MaxY, glyph.GlyphWidth, glyph.GlyphHeight);
            Letters.Add(place, Color.White, glyph.UvBottomLeft, glyph.UvTopRight);
            left += glyph.Advance;
        }
    }
}
