using System.IO;

namespace Gloamcraft.Client.Tests;

/// <summary>A running host with one GUI root that covers the screen, and templates written by the test.</summary>
internal sealed class LayoutStage : IDisposable
{
    public LayoutStage(int width = 1200, int height = 800, HostMode mode = HostMode.None)
    {
        ClientProgram.RegisterContent();
        Content.AddAssembly(typeof(LayoutStage).Assembly);
        Host = TestHost.Start(mode, width, height, ClientProgram.Start, Repository.Content);
        // The window of an earlier test had a density of its own.
        DisplayChangeMonitor.Instance.MarkPrefsDirty();
        DisplayChangeMonitor.Instance.UpdateScreenSize();
        Root = NRootCreator.CreateNRoot(GuiSettings.Instance.GuiLayer, "Root");
        Host.Step();
    }

    public TestHost Host { get; }
    public NRoot Root { get; }

    /// <summary>A copy of the template below the root.</summary>
    public NGroup Show(string template)
    {
        var name = "T" + Guid.NewGuid().ToString("N");
        var folder = Directory.CreateDirectory(Path.Combine(Host.DataFolder, "templates")).FullName;
        File.WriteAllText(Path.Combine(folder, name + ".xml"), template);
        Content.Open(Repository.Content, folder);
        var shown = (NGroup)GuiUtil.InstantiateNComponent(Root, name)!;
        Host.Step();
        return shown;
    }

    public void Dispose() => Host.Dispose();
}
