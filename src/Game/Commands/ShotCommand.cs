using System.IO;
using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Renders a scene or a template and saves the picture.</summary>
internal sealed class ShotCommand : Command
{
    public override string Name => "shot";
    public override string Usage => "NAME FILE.png [--screen WxH] [--seconds N]";
    public override string Summary => "Renders a scene or template, and saves a screenshot.";

    public override string Details => """
          NAME           Scene or template, such as UIPrefabs/Popups/AlertPopup or AlertPopup
          --screen WxH   Size of the picture (1422x800)
          --seconds N    Time before the screenshot is taken (1)
        """;

    public override int Run(Arguments arguments)
    {
        var (width, height) = arguments.Size("screen", Screen.DefaultWidth, Screen.DefaultHeight);
        var seconds = arguments.Number("seconds", 1, 0, 3600);
        var shown = arguments.Word("scene or template");
        var file = arguments.Word("picture file");
        arguments.End();
        if (!file.EndsWith(".png", StringComparison.OrdinalIgnoreCase))
            throw new UsageException($"The picture is a PNG file, not '{file}'.");
        using var host = TestHost.Start(HostMode.Hidden, width, height, ClientProgram.Start);
        if (Scenes.Exists(shown))
            host.Load(shown);
        else if (Content.Load<SceneObject>(PathOf(shown)) is not { } template)
            throw new UsageException($"There is no scene and no template '{shown}'.");
        else if (template.GetComponent<NComponent>() is { } part and not NRoot)
            ShowUnderRoot(host, part);
        else
            host.Show(PathOf(shown));
        host.Step(frames: 2 + seconds * 60);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        host.Save(file);
        var pixels = Screen.Target.ReadPixels();
        if (Array.TrueForAll(pixels, pixel => pixel.Equals(pixels[0])))
            throw new InvalidOperationException($"The picture of '{shown}' is empty.");
        return 0;
    }

    /// <summary>Completes the path if only its last part is given.</summary>
    private static string PathOf(string template)
    {
        if (Content.Exists(template))
            return template;
        var paths = Content.List("").Where(path => path.EndsWith("/" + template, StringComparison.OrdinalIgnoreCase)).ToList();
        return paths.Count <= 1 ? paths.FirstOrDefault(template)
            : throw new UsageException($"Several templates are called '{template}': {string.Join(", ", paths)}.");
    }

    /// <summary>
    /// GUI components need a root. The size of a popup comes from its own root. Components without a position of their own
    /// are centred.
    /// </summary>
    private static void ShowUnderRoot(TestHost host, NComponent template)
    {
        var root = template is PopupGroup ? PopupManager.Instance.PopupHolder : MakeRoot();
        host.Step();
        var part = GuiUtil.InstantiateNComponent(root, template)!;
        root.ForceResize();
        host.Step(frames: 2);
        if (part is { X: 0, Y: 0 })
            part.MoveTo((root.Width - part.Width) / 2, (root.Height - part.Height) / 2);
    }

    private static NRoot MakeRoot()
    {
        var root = NRootCreator.CreateNRoot(GuiSettings.Instance.GuiLayer, "Root");
        root.SceneObject.AddComponent<NAbsoluteLayout>();
        return root;
    }
}
