using System.IO;
using Gloamcraft.Client;

namespace Gloamcraft.Framework.Tests;

/// <summary>A running host with a GUI root that covers the screen, and templates written by the test.</summary>
internal sealed class LayoutStage : IDisposable
{
    public LayoutStage(int width = 1200, int height = 800, HostMode mode = HostMode.None)
    {
        ClientProgram.RegisterContent();
        Content.AddAssembly(typeof(LayoutStage).Assembly);
        Host = TestHost.Start(mode, width, height, ClientProgram.Start, Repository.Content);
        // Earlier tests may have changed the language and the pixel density.
        LanguageUtil.SetCachedLanguageId(LanguageInfo.AmericanEnglish.Id);
        DisplayChangeMonitor.Instance.MarkPrefsDirty();
        DisplayChangeMonitor.Instance.UpdateScreenSize();
        Root = NRootCreator.CreateNRoot(GuiSettings.Instance.GuiLayer, "Root");
        Host.Step();
    }

    public TestHost Host { get; }
    public NRoot Root { get; }

    /// <summary>Adds a file to the content and returns its name.</summary>
    public string Add(string name, string text)
    {
        var folder = Directory.CreateDirectory(Path.Combine(Host.DataFolder, "templates")).FullName;
        File.WriteAllText(Path.Combine(folder, name + ".xml"), text);
        Content.Open(Repository.Content, folder);
        return name;
    }

    /// <summary>Adds a copy of the template to the root.</summary>
    public NGroup Show(string template)
    {
        var name = Add("T" + Guid.NewGuid().ToString("N"), template);
        var shown = (NGroup)GuiUtil.InstantiateNComponent(Root, name)!;
        Host.Step();
        return shown;
    }

    public void Dispose() => Host.Dispose();
}
