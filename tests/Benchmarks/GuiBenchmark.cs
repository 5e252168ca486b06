using System.Diagnostics;
using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Measures the GUI's share of a frame: with 500 widgets that don't change, that change a little or that are all rebuilt, and
/// with scrolling lists of different lengths.
/// </summary>
internal static class GuiBenchmark
{
    private const int Frames = 600;
    private const double FrameMilliseconds = 1000.0 / 60;

    public static void Run()
    {
        using var host = TestHost.Start(start: ClientProgram.Start);
        DisplayChangeMonitor.Instance.UpdateScreenSize();
        var root = NRootCreator.CreateNRoot(GuiSettings.Instance.GuiLayer, "Root");
        root.SetLayout<NAbsoluteLayout>();
        host.Step(frames: 10);
        var empty = Measure(host, "no widgets");

        var screen = GuiUtil.InstantiateNComponent<NGroup>(root, "Screen");
        screen.AddSettings<NLayoutSettings>().LeftOffset.SetAbsolute(0f);
        var grid = screen.SetLayout<NGridLayout>();
        grid.CellWidth = 85f;
        grid.CellHeight = 45f;
        grid.HorizontalGap = 3f;
        grid.VerticalGap = 3f;
        screen.Resize(1422f, 800f);
        for (var i = 0; i < 250; i++)
        {
            var cell = (NGroup)GuiUtil.InstantiateNComponent(
                screen, i % 2 == 0 ? "UIPrefabs/Common/GreenButton" : "UIPrefabs/Common/TextRow")!;
            Write(cell.MainLabel!, "Cell " + i);
        }

        root.ForceResize();
        host.Step(frames: 10);
        var panels = root.SceneObject.GetComponentsInChildren<UIPanel>();
        Console.WriteLine(
            $"{panels.Sum(panel => panel.ChildWidgets.size)} widgets in {panels.Sum(panel => panel.drawCallCount)} draw calls");
        Measure(host, "at rest", empty);
        var label = ((NGroup)screen.NTransform[1]).MainLabel!;
        Measure(host, "one text changes", empty, frame => Write(label, "Frame " + frame));
        Measure(host, "one group moves", empty, frame => screen.X = frame % 2);
        Measure(host, "everything is laid out and filled anew", empty, _ =>
        {
            root.ResizeThatIgnoresApproximatelyChecks(root.Width, root.Height);
            foreach (var panel in panels)
            {
                for (var i = 0; i < panel.ChildWidgets.size; i++)
                    panel.ChildWidgets.buffer![i].MarkAsChanged(true);
            }
        });
        EngineObject.DestroyNow(screen.SceneObject);

        foreach (var count in new[] { 100, 10_000, 1_000_000 })
        {
            var list = (NScrollableList)GuiUtil.InstantiateNComponent(root, "UIPrefabs/Common/List")!;
            list.RendererTemplate = Content.Load<SceneObject>("UIPrefabs/Common/TextRow")!.GetComponent<NRenderer>();
            list.Resize(600f, 700f);
            list.DataProvider = Enumerable.Range(0, count).Select(i => "Row " + i).ToList();
            host.Step(frames: 10);
            // Scroll back and forth over the middle by a third of a row per frame.
            var middle = list.ContentGroupSize / 2f;
            Measure(
                host, $"a list of {count:N0} scrolls", empty,
                frame => list.CurrentContentOffset = -middle + Math.Abs(frame % 200 - 100) * 18f);
            EngineObject.DestroyNow(list.SceneObject);
        }
    }

    private static void Write(NLabel label, string text)
    {
        if (label is NLocalizedLabel localized)
            localized.LocalizationMethod = () => text;
        else
            label.Label!.Text = text;
    }

    /// <summary>Prints how much longer a frame takes than an empty one.</summary>
    private static double Measure(TestHost host, string what, double empty = 0, Action<int>? change = null)
    {
        Run(60);
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        Run(Frames);
        var time = watch.Elapsed.TotalMilliseconds / Frames;
        bytes = (GC.GetAllocatedBytesForCurrentThread() - bytes) / Frames;
        Console.WriteLine(
            $"{what}: {time - empty:0.000} ms a frame, {(time - empty) / FrameMilliseconds:P1} of it, {bytes:N0} bytes");
        return time;

        void Run(int frames)
        {
            for (var frame = 0; frame < frames; frame++)
            {
                change?.Invoke(frame);
                host.Step();
            }
        }
    }
}
