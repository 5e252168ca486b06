namespace Gloamcraft.Framework;

public sealed partial class Screenshot
{
    /// <summary>The render queue of the panels with depth 0.</summary>
    private const int FirstQueue = 3000;

    /// <summary>Renders the camera once into the given texture, or into a new one with the size of the screen.</summary>
    public static RenderTarget TakeScreenshot(Camera camera, RenderTarget? picture = null)
    {
        picture ??= ScreenshotUtil.NewRenderTexture();
        camera.Target = picture;
        camera.Render();
        camera.Target = null;
        return picture;
    }

    /// <summary>Fades the picture out and destroys it. The offset is in pixels, with y pointing down.</summary>
    public void FadeOut(float duration, float delay = 0f, Action? callback = null, float offsetX = 0f, float offsetY = 0f) =>
        MainThreadInvoker.InvokeOnNextUpdate(() =>
        {
            if (!this.Alive())
                return;
            var halfScreen = Screen.Height / 2f;
            var offset = new Vector3(offsetX / halfScreen, -offsetY / halfScreen);
            var start = Transform.LocalPosition;
            AddAnimationDelayed(
                part =>
                {
                    instanceMaterial.OrNull()?.SetFloat(ShaderParams.Alpha, 1 - part);
                    Transform.LocalPosition = start + offset * part;
                },
                EasingFunctions.EaseOutQuadratic, 0f, 1f, duration, timeToStart: delay, callback: () =>
                {
                    Dispose();
                    callback.CallIfNotNull();
                });
        });

    /// <summary>Places the picture in front of everything else that the GUI camera renders.</summary>
    public void MoveInFront()
    {
        if (CameraBookkeeper.GetManagerForLayer(GuiSettings.Instance.GuiLayer)?.Camera is not { } camera)
            return;
        Transform.Position = camera.Transform.Position / 2;
        Transform.LocalScale /= 2;
    }

    /// <summary>Also covers popups that open later. Only messages stay in front.</summary>
    public void CoverPopups() =>
        instanceMaterial?.RenderQueue = FirstQueue + ScreenshotUtil.RenderQueueAbove(PanelDepths.Instance.ToastLayer - 1);

    public void Show() => SceneObject.Active = true;

    public void Hide() => SceneObject.Active = false;

    /// <summary>Shows the hidden component again.</summary>
    public void Deactivate()
    {
        if (target.Alive())
        {
            target.Visible = targetOldVisible;
            target.Enabled = targetOldEnabled;
        }

        target = null;
        if (disabledCamera.Alive())
            disabledCamera.EngineEnabled = true;
        disabledCamera = null;
    }

    public void Dispose()
    {
        Deactivate();
        if (renderTexture.Alive())
            DestroyNow(renderTexture);
        if (instanceMaterial.Alive())
            Destroy(instanceMaterial);
        renderTexture = null;
        instanceMaterial = null;
        if (!this.Alive())
            return;
        // The object lives until the end of the frame, and would be drawn white without its picture.
        meshRenderer.OrNull()?.EngineEnabled = false;
        Destroy(SceneObject);
    }

    /// <summary>The window may change its shape while the picture is shown.</summary>
    protected override void EngineUpdate() => FillWidth();

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Dispose();
    }

    private static Screenshot RenderImpl(Camera camera, int renderQueue, bool hasVignette, Texture? customVignette, bool blur)
    {
        var picture = TakeScreenshot(camera);
        var backdrop = Content.Clone(ScreenshotUtil.Template!);
        backdrop.SceneObject.Layer = GuiSettings.Instance.GuiLayer;
        backdrop.ShowPicture(picture, renderQueue);
        if (hasVignette)
            backdrop.Darken(customVignette);
        if (blur)
            KawaseBlur.BlurTexture(picture, backdrop.downscaleFactor);
        return backdrop;
    }

    private void ShowPicture(RenderTarget picture, int renderQueue)
    {
        renderTexture = picture;
        instanceMaterial =
            new Material(meshRenderer!.SharedMaterial!) { MainTexture = picture, RenderQueue = FirstQueue + renderQueue };
        meshRenderer.SharedMaterial = instanceMaterial;
        Transform.LocalScale = new Vector3(2, 2, 1);
        FillWidth();
    }

    private void FillWidth()
    {
        var scale = Transform.LocalScale;
        var width = scale.y * Screen.Width / Screen.Height;
        if (scale.x != width)
            Transform.LocalScale = new Vector3(width, scale.y, scale.z);
    }

    private void Darken(Texture? customVignette)
    {
        instanceMaterial!.EnableKeyword(VignetteKeyword);
        if (customVignette != null)
            instanceMaterial.SetTexture("_VignetteTex", customVignette);
        MainThreadInvoker.InvokeOnNextUpdate(() =>
        {
            if (this.Alive())
            {
                AddAnimation(
                    part => instanceMaterial.OrNull()?.SetFloat(VignetteAlpha, part), EasingFunctions.EaseOutSine, 0f, 1f,
                    darkeningDuration);
            }
        });
    }

    private void HideTarget(NComponent hidden)
    {
        target = hidden;
        targetOldEnabled = hidden.Enabled;
        targetOldVisible = hidden.Visible;
        hidden.Visible = false;
        hidden.Enabled = false;
    }
}
