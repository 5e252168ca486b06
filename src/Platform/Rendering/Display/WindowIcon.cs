using System.Linq;
using System.Threading.Tasks;
using Raylib_cs;
using SkiaSharp;

namespace Gloamcraft.Platform;

/// <summary>The icon in the title bar and the taskbar, in several sizes from which the system selects.</summary>
internal static class WindowIcon
{
    private static readonly int[] Sizes = [16, 24, 32, 48, 64, 128, 256];

    private static Task<SKBitmap[]>? painting;

    /// <summary>Paints the icon in the background, so that the first frame isn't delayed.</summary>
    public static void Begin(string path)
    {
        var file = Content.Files.FirstOrDefault(file => file.Path == path);
        painting = file == null ? null : Task.Run(() => Array.ConvertAll(Sizes, size => Paint(new PictureFile(file), size)));
    }

    public static unsafe void ShowWhenPainted()
    {
        if (painting is not { IsCompleted: true } painted)
            return;
        painting = null;
        var pictures = painted.GetAwaiter().GetResult();
        var images = Array.ConvertAll(pictures, picture => new Image
        {
            Data = (void*)picture.GetPixels(),
            Width = picture.Width,
            Height = picture.Height,
            Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        });
        fixed (Image* first = images)
            Raylib.SetWindowIcons(first, images.Length);
        Array.ForEach(pictures, picture => picture.Dispose());
    }

    private static SKBitmap Paint(PictureFile file, int size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        file.Draw(surface.Canvas, new SKRect(0, 0, size, size));
        var picture = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        surface.ReadPixels(picture.Info, picture.GetPixels(), picture.RowBytes, 0, 0);
        return picture;
    }
}
