using System.Linq;
using System.Threading.Tasks;

namespace Gloamcraft.Game.Tests;

public sealed class WindowShapeTests
{
    /// <summary>From 4:3 to 21:9, and back to the first shape.</summary>
    private static readonly (int Width, int Height)[] Shapes = [(1024, 768), (1280, 800), (1720, 720), (1280, 720)];

    /// <summary>
    /// Changes the window while each page is open, and compares it with a program that was started in that shape. Many faults
    /// occur where a page measures itself only when it is opened.
    /// </summary>
    [Fact]
    public async Task Every_page_and_popup_follows_the_shape_of_the_window()
    {
        var changed = FreshProgram.Start(() => Visit(null));
        var unchanged = Enumerable.Range(0, Shapes.Length).Select(own => FreshProgram.Start(() => Visit(own))).ToList();
        var displaced = new List<string>();
        foreach (var expected in unchanged)
        {
            foreach (var (page, places) in await expected)
                displaced.AddRange(places.DifferencesTo((await changed)[page]).Select(place => $"{page}: {place}"));
        }
        Assert.True(displaced.Count == 0, string.Join('\n', displaced));
    }

    /// <param name="own">The program keeps this shape. Without it, each page is shown in all shapes.</param>
    private static Dictionary<string, ComponentPlaces> Visit(int? own)
    {
        var (width, height) = Shapes[own ?? Shapes.Length - 1];
        using var play = Play.StartVeteran(new PlayOptions { Cheats = true, Pictures = false, Width = width, Height = height });
        var pages = new Dictionary<string, ComponentPlaces>();
        play.TourGallery(name =>
        {
            for (var shape = 0; shape < Shapes.Length; shape++)
            {
                // Programs that keep their shape must wait as well, because some pages change with time.
                (width, height) = Shapes[own ?? shape];
                var places = ComponentPlaces.Find(play.ResizeWindow(width, height));
                if (shape == (own ?? shape))
                    pages.Add($"{name}, {width}x{height}", places);
            }
        });
        return pages;
    }
}
