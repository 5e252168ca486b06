using System.IO;
using Gloamcraft.Client;

namespace Gloamcraft.Framework.Tests;

/// <summary>A running host with one GUI root that covers the screen, and templates written by the test.</summary>
internal sealed class LayoutStage : IDisposable
{
    public LayoutStage(int width = 1200, int height = 800, HostMode mode = HostMode.None)
    {
        ClientProgram.RegisterContent();
        Content.AddAssembly(typeof(LayoutStage).Assembly);
        Host = TestHost.Start(mode, width, height, ClientProgram.Start, Repository.Content);
        // An earlier test had a language and a density of its own.
        LanguageUtil.SetCachedLanguageId(LanguageInfo.AmericanEnglish.Id);
        DisplayChangeMonitor.Instance.MarkPrefsDirty();
        DisplayChangeMonitor.Instance.UpdateScreenSize();
        Root = NRootCreator.CreateNRoot(GuiSettings.Instance.GuiLayer, "Root");
        Host.Step();
    }

    public TestHost Host { get; }
    public NRoot Root { get; }

    /// <summary>A file beside the real content. Returns its name.</summary>
    public string Add(string name, string text)
    {
        var folder = Directory.CreateDirectory(Path.Combine(Host.DataFolder, "templates")).FullName;
        File.WriteAllText(Path.Combine(folder, name + ".xml"), text);
        Content.Open(Repository.Content, folder);
        return name;
    }

    /// <summary>A copy of the template below the root.</summary>
    public NGroup Show(string template)
    {
        var name = Add("T" + Guid.NewGuid().ToString("N"), template);
        var shown = (NGroup)GuiUtil.InstantiateNComponent(Root, name)!;
        Host.Step();
        return shown;
    }

    public void Dispose() => Host.Dispose();
}
