/*
 * Runs the engine with the repository's content for one test, which can add GUI components,
 * advance frames by hand and read the drawn pixels. The constructor registers the content, starts
 * the host and only then creates the camera and the root, which need a running engine. Host is
 * static and shared by the tests, so every stage must be disposed of before the next one starts.
 */
using Gloamcraft.Client;

namespace Gloamcraft.Framework.Tests;

/// <summary>A running engine with the real content and a GUI root on the screen.</summary>
internal sealed class GuiStage : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so this still gets the previous sink.
    /// </summary>
    private readonly LogSink logBefore = Host.Log;

    public GuiStage(HostMode mode = HostMode.None, int width = 1422, int height = 800)
    {
        // The sink is set before anything else, so that warnings and errors during the start are
        // collected in Logged too.
        Host.Log = (kind, message, error) =>
        {
            if (kind != LogKind.Info)
                Logged.Add($"{message} {error}");
        };
        ClientProgram.RegisterContent();
        VorhaleAnalytics.InitIfEnabled();
        Host.Start(
            new HostOptions
            {
                Mode = mode,
                Width = width,
                Height = height,
                ManualClock = true,
                FirstScene = "",
                ContentFolder = Repository.Content,
            },
            () => { });
        NEngineProxy.Initialize();
        Camera = new SceneObject("Camera").AddComponent<Camera>();
        Camera.Orthographic = true;
        Camera.NearClip = -10f;
        Camera.FarClip = 10f;
        Camera.BackgroundColor = new Color32(0x17, 0x11, 0x0F);
        Root = NRootCreator.CreateNRoot(0, "Root");
        Step();
    }

    public List<string> Logged { get; } = [];
    public Camera Camera { get; }
    public NRoot Root { get; }
    public UIPanel Panel => Root.PanelAddon!;

    public T Add<T>(NGroup? parent = null, float x = 0f, float y = 0f, float width = 100f, float height = 100f)
        where T : NComponent
    {
        var sceneObject = new SceneObject(typeof(T).Name);
        sceneObject.Transform.SetParent((parent ?? Root).Transform, false);
        var component = sceneObject.AddComponent<T>();
        component.Resize(width, height);
        component.MoveTo(x, y);
        return component;
    }

    public UISprite AddSprite(
        string sprite, NGroup? parent = null, float x = 0f, float y = 0f, float width = 100f, float height = 100f, int depth = 0)
    {
        var widget = Add<NSprite>(parent, x, y, width, height).Sprite!;
        var general = Content.Load<UIAtlas>("Atlases/GeneralAtlas")!;
        // A sprite that the general atlas lacks is taken from the common atlas, without a check
        // that it exists there.
        widget.SetAtlas(general.AllAtlasSpriteNames.Contains(sprite) ? general : GuiSettings.Instance.CommonAtlas);
        widget.SpriteName = sprite;
        widget.SpriteType = UIImageWidget.Type.Sliced;
        widget.depth = depth;
        return widget;
    }

    /// <summary>
    /// Fifty steps make one second of the engine's time, however long they really take.
    /// </summary>
    public void Step() => Host.Step(0.02);

    /// <summary>Runs only the part of a frame that updates the GUI.</summary>
    public void RefreshPanels() => NEngineEvents.LateUpdateDelegate.Dispatch();

    /// <summary>Draws a frame and returns a function for its colours. Coordinates start at the top left.</summary>
    public Func<int, int, Color32> Draw()
    {
        Camera.Render();
        var pixels = Screen.Target.ReadPixels();
        // The rows are stored from the bottom up, so they are flipped here: at a height of 800, y
        // = 0 reads row 799.
        return (x, y) => pixels[(Screen.Height - 1 - y) * Screen.Width + x];
    }

    public void Dispose()
    {
        // The host stops first, so that messages logged while it stops still reach this stage's
        // sink.
        Host.Stop();
        Host.Log = logBefore;
    }
}
