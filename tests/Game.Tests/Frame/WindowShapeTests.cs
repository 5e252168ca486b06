using System.Linq;
using Gloamcraft.Client;

namespace Gloamcraft.Game.Tests;

public sealed class WindowShapeTests
{
    private const float Tolerance = 0.02f;

    private static readonly string[] Pages =
    [
        "Navigation/Shop", "VIP", "Navigation/Guilds", "Navigation/Quests", "Friends", "Ranking", "Navigation/News",
        "Navigation/Home", "MainScreen/Arena/Badge",
    ];

    private static readonly (int Width, int Height)[] Shapes = [(1280, 800), (1720, 720), (1280, 720)];

    /// <summary>The window changes while a page is open, because some pages measure themselves when they open.</summary>
    [Fact]
    public void Open_pages_follow_the_shape_of_the_window() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false, Width = 1280, Height = 720 });
        var displaced = new List<string>();
        foreach (var page in Pages)
        {
            play.Tap(page).Step(1.5);
            var before = Edges();
            foreach (var (width, height) in Shapes)
            {
                play.ResizeWindow(width, height);
                var after = Edges();
                displaced.AddRange(before.Keys
                    .Where(area => !after.TryGetValue(area, out var edges)
                        || edges.Right < -Tolerance || Math.Abs(edges.Lower - before[area].Lower) > Tolerance)
                    .Select(area => $"{page}, {width}x{height}: {area}"));
            }
        }
        Assert.True(displaced.Count == 0, string.Join('\n', displaced));
    });

    /// <summary>
    /// Returns how far pages and lists end before the right and the lower edge of the screen, as shares of its height.
    /// </summary>
    private static Dictionary<string, (float Right, float Lower)> Edges() => VisibleGui.Components()
        .Where(part => part is UITab or NDraggableContentHolder or ArenaInfoRenderer)
        .ToDictionary(VisibleGui.NameOf, part =>
        {
            var end = VisibleGui.PointIn(part, 1, 1);
            return ((Platform.Screen.Width - end.x) / Platform.Screen.Height, 1 - end.y / Platform.Screen.Height);
        });
}
