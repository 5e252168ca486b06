namespace Gloamcraft.Client;

/// <summary>Renders card pictures in a grid into a texture. The size does not depend on the window.</summary>
public class CardsScreenshot : SceneBehaviourProxy
{
    public const int AtlasSize = 2048;

    /// <summary>No other camera renders this layer.</summary>
    private const int CaptureLayer = 24;

    private const float Shrinking = 0.9f;

    [Authored] private int padding = 10;
    [Authored] private int width;
    [Authored] private int height;
    [Authored(Required = true)] private CardsScreenshotTemplate template;

    private int Columns => AtlasSize / (width + 2 * padding);

    /// <summary>The texture of the atlas is filled in the next update.</summary>
    public CardsScreenshotAtlas DoTheScreenshot(IReadOnlyList<string> spriteNames)
    {
        while ((height + 2 * padding) * (spriteNames.Count / Columns + 1) > AtlasSize)
        {
            width = (int)MathF.Round(width * Shrinking);
            height = (int)MathF.Round(height * Shrinking);
        }
        var atlas = new CardsScreenshotAtlas(ScreenshotUtil.NewRenderTexture(AtlasSize, AtlasSize, 0));
        var stage = new SceneObject("Card atlas");
        for (var i = 0; i < spriteNames.Count; i++)
        {
            var cell = Cell(i);
            atlas.Add(spriteNames[i], cell);
            Content.Clone(template, stage.Transform).Show(spriteNames[i], cell);
        }
        stage.SetLayerRecursively(CaptureLayer);
        MainThreadInvoker.InvokeOnNextUpdate(() => Capture(stage, atlas.Texture));
        return atlas;
    }

    private static void Capture(SceneObject stage, RenderTarget target)
    {
        if (!stage.Alive() || !target.Alive())
            return;
        var eye = new SceneObject("Camera");
        eye.Transform.SetParent(stage.Transform, false);
        eye.Transform.LocalPosition = new Vector3(AtlasSize / 2f, -AtlasSize / 2f, -1f);
        var camera = eye.AddComponent<Camera>();
        camera.Orthographic = true;
        camera.OrthographicSize = AtlasSize / 2f;
        camera.ClearFlags = ClearFlags.Color;
        camera.BackgroundColor = default;
        camera.CullingMask = 1 << CaptureLayer;
        camera.Target = target;
        camera.Render();
        DestroyNow(stage);
    }

    private UISpriteData Cell(int index) => new()
    {
        x = padding + (width + 2 * padding) * (index % Columns),
        y = padding + (height + 2 * padding) * (index / Columns),
        width = width,
        height = height,
    };
}
