using SkiaSharp;

namespace Gloamcraft.Platform;

/// <summary>A picture with a title, a message and a button. It is painted without the engine.</summary>
internal sealed class Notice(string title, string message)
{
    private const int Width = 640, Margin = 36, LineHeight = 27, TitleHeight = 44;
    private const int ButtonWidth = 140, ButtonHeight = 46;
    private const string ButtonText = "Quit";

    private static readonly SKColor Words = new(0xef, 0xe3, 0xcb), Gold = new(0xf3, 0xd3, 0x8a);
    private static readonly SKColor ButtonGround = new(0x5a, 0x3c, 0x82);

    private readonly List<string> lines = Wrap(message);

    public static SKColor Ground { get; } = new(0x24, 0x18, 0x36);

    public SKRect Button => SKRect.Create((Width - ButtonWidth) / 2f, Height - Margin - ButtonHeight, ButtonWidth, ButtonHeight);

    private int Height => 3 * Margin + TitleHeight + lines.Count * LineHeight + ButtonHeight;

    public SKBitmap Draw()
    {
        var picture = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(picture);
        canvas.Clear(Ground);
        using var large = Letters(26, FontStyle.Bold);
        using var small = Letters(18, FontStyle.Normal);
        Write(canvas, title, Margin, Margin + large.Size, large, Gold);
        for (var i = 0; i < lines.Count; i++)
            Write(canvas, lines[i], Margin, Margin + TitleHeight + (i + 1) * LineHeight, small, Words);
        using var paint = new SKPaint { Color = ButtonGround, IsAntialias = true };
        canvas.DrawRoundRect(Button, 8, 8, paint);
        Write(canvas, ButtonText, Button.MidX - small.MeasureText(ButtonText) / 2, Button.MidY + small.Size / 3, small, Words);
        return picture;
    }

    private static SKFont Letters(float size, FontStyle style) =>
        new(BuiltInFonts.Find(Font.DefaultFamily, style), size) { Edging = SKFontEdging.Antialias };

    private static void Write(SKCanvas canvas, string text, float x, float y, SKFont font, SKColor color)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        canvas.DrawText(text, x, y, SKTextAlign.Left, font, paint);
    }

    private static List<string> Wrap(string message)
    {
        using var font = Letters(18, FontStyle.Normal);
        var lines = new List<string>();
        foreach (var paragraph in message.Split('\n'))
        {
            var line = "";
            foreach (var word in paragraph.Split(' '))
            {
                var longer = line.Length == 0 ? word : $"{line} {word}";
                if (line.Length > 0 && font.MeasureText(longer) > Width - 2 * Margin)
                {
                    lines.Add(line);
                    longer = word;
                }
                line = longer;
            }
            lines.Add(line);
        }
        return lines;
    }
}
