using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Gui.Scenes;

/// <summary>Something to look at: a GUI built in code below one root. A new class is found by itself.</summary>
internal abstract class GuiScene
{
    private const int Layer = 20;

    public virtual string Name => GetType().Name;

    protected abstract void Build(NRoot root);

    /// <summary>For input or waiting, before the picture is taken.</summary>
    protected virtual void Act(TestHost host) => host.Step(frames: 3);

    public void Draw(int width, int height, string file)
    {
        using var host = TestHost.Start(HostMode.Hidden, width, height, ClientProgram.Start);
        DisplayChangeMonitor.Instance.UpdateScreenSize();
        var root = NRootCreator.CreateNRoot(Layer, Name);
        if (CameraBookkeeper.RequestCamera(Layer) == null)
            AddCamera();
        host.Step();
        Build(root);
        Act(host);
        host.Save(file);
    }

    /// <summary>A rectangle of one colour that fills its component.</summary>
    protected static T Paint<T>(T component, Color color, int depth = 0) where T : NComponent
    {
        var widget = component.SetWidget<UITexture>()!;
        widget.mainTexture = White;
        widget.Color = color;
        widget.depth = depth;
        return component;
    }

    private static void AddCamera()
    {
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.LocalPosition = new Vector3(0, 0, -1);
        camera.Orthographic = true;
        camera.OrthographicSize = 1;
        camera.NearClip = -10;
        camera.FarClip = 10;
        camera.CullingMask = 1 << Layer;
    }

    private static Texture White
    {
        get
        {
            var white = new Texture(2, 2, "white");
            white.SetPixels([new(255, 255, 255, 255), new(255, 255, 255, 255), new(255, 255, 255, 255), new(255, 255, 255, 255)]);
            return white;
        }
    }
}
