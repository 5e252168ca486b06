namespace Gloamcraft.Client;

/// <summary>
/// A frozen picture of a screen behind what opens over it. While pictures are not taken yet, a backdrop hides nothing and
/// shows nothing; opening, closing and fading keep their order and their callbacks.
/// </summary>
public partial class Screenshot : SceneBehaviourProxy
{
    private static readonly Stack<Screenshot> AllScreenshots = new();

    /// <summary>Blurred and darkened; without a target, of what is on top.</summary>
    public static Screenshot Push(NComponent? target = null) => Push(target, true, null, true, true);

    public static Screenshot PushNoVignette(NComponent? target = null) => Push(target, false, null, true, true);

    public static Screenshot PushCustomVignette(Texture vignette, NComponent? target = null) => Push(target, true, vignette, true, true);

    /// <summary>Sharp, and not in the stack: its owner disposes of it.</summary>
    public static Screenshot NoBlur(NComponent? group) => Push(group, false, null, false, false);

    [Shell]
    public static Screenshot Push(NComponent? target, bool hasVignette, Texture? customVignette, bool blur, bool pushToStack)
    {
        var screenshot = CreateRootSceneObject<Screenshot>(nameof(Screenshot));
        if (pushToStack)
            AllScreenshots.Push(screenshot);
        return screenshot;
    }

    /// <summary>Takes its place in the stack in the next update, without being drawn.</summary>
    [Shell]
    public static void PushNoOverdraw(NComponent? target = null) => MainThreadInvoker.InvokeOnNextUpdate(() => Push(target));

    /// <summary>Of a 3D camera, which is switched off meanwhile.</summary>
    [Shell]
    public static Screenshot? Push(Camera? camera, int renderQueue, bool hasVignette, Texture? customVignette, bool blur) =>
        camera.Alive() ? Push(null, hasVignette, customVignette, blur, false) : null;

    /// <summary>Covers the group with its own picture, which fades.</summary>
    [Shell]
    public static Screenshot FadeOutScreen(
        NComponent? group, bool popLastScreenshot, float duration, float delay = 0f, Action? callback = null, float offsetX = 0f,
        float offsetY = 0f)
    {
        var screenshot = NoBlur(group);
        screenshot.FadeOut(duration, delay, callback, offsetX, offsetY);
        if (popLastScreenshot)
            Pop(false);
        return screenshot;
    }

    [Shell]
    public static void Pop(bool animated = false)
    {
        if (AllScreenshots.TryPop(out var top))
            top.Dispose();
    }

    /// <summary>Fades and moves the picture, then disposes of it.</summary>
    [Shell]
    public void FadeOut(float duration, float delay = 0f, Action? callback = null, float offsetX = 0f, float offsetY = 0f) =>
        AddAnimationDelayed(_ => { }, EasingFunctions.EaseOutQuadratic, 0f, 1f, duration, timeToStart: delay, callback: () =>
        {
            Dispose();
            callback.CallIfNotNull();
        });

    [Shell]
    public void Dispose()
    {
        if (this.Alive())
            SceneObject.Destroy();
    }
}
