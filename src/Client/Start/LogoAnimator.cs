namespace Gloamcraft.Client;

/// <summary>
/// Plays the logo animation while the program is loading. If frames are slow, the animation becomes slower but does not skip
/// pictures.
/// </summary>
public sealed class LogoAnimator : SceneBehaviourProxy
{
    [Authored] private TitlePicture? textureMesh;
    [Authored] private int animationFPS = 30;
    [Authored] private List<Texture> textureList = [];
    private int index = -1;
    private float dT;
    private float currentFrameTime;
    private Action? onComplete;
    private bool animate;

    public void Initialize(Action? callback)
    {
        onComplete = callback;
        animate = true;
        dT = 1f / animationFPS;
    }

    protected override void EngineUpdate()
    {
        if (!animate)
            return;
        currentFrameTime += Clock.FrameTime;
        if (currentFrameTime < dT)
            return;
        currentFrameTime -= dT;
        if (++index < textureList.Count)
        {
            textureMesh.OrNull()?.Show(textureList[index]);
            return;
        }
        animate = false;
        onComplete?.Invoke();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        textureList.Clear();
    }
}
