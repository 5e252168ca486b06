/*
 * Steps a frame number at a fixed rate and shows the matching picture on the component's texture,
 * sprite or both. EngineUpdate counts the time down, lets Advance choose the next frame, and then
 * writes the texture or sprite name. Which of the two is driven is decided once, in EngineStart.
 */
using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>Shows a sequence of textures or of sprites with numbered names.</summary>
public class TextureSlidesAnimationAddon : Addon<NComponent>
{
    public enum PlayMode
    {
        repeat = 0,
        once = 1,
    }

    [Authored] private int startFrame;
    [Authored] private int endFrame;
    [Authored] private int currentFrame;
    [Authored] private float fps = 24f;
    [Authored] private PlayMode playMode;
    [Authored] private bool hideOnComplete;
    private float currentFrameTime;

    /// <summary>The first texture belongs to the start frame.</summary>
    [Authored] private List<Texture> allTextures = [];
    [Authored] private string spriteNameBase = "";

    /// <summary>The number of digits at the end of a sprite's name.</summary>
    [Authored] private int numberOfNumeratorPlaces;
    private bool isTexture;
    private bool isSprite;
    private Texture? currentTexture;
    private readonly Dictionary<int, string> spriteNames = [];

    /// <summary>Called after the last frame, unless the animation loops.</summary>
    public Action? OnComplete { get; set; }

    protected override void EngineStart()
    {
        base.EngineStart();
        isTexture = MyComponent.Texture != null;
        isSprite = MyComponent.Sprite != null;
    }

    protected override void EngineUpdate()
    {
        base.EngineUpdate();
        if (isTexture && !MyComponent.Texture!.IsDrawable || isSprite && !MyComponent.Sprite!.IsDrawable)
            return;
        currentFrameTime -= Clock.FrameTime;
        if (currentFrameTime <= 0f && !Advance())
            return;
        if (isTexture && currentTexture.Alive() && MyComponent.Texture!.DrawCall.OrNull()?.Material is { } material)
            material.MainTexture = currentTexture;
        if (isSprite)
            MyComponent.Sprite!.SpriteName = SpriteNameOf(currentFrame);
    }

    /// <summary>Returns false when the animation is over.</summary>
    private bool Advance()
    {
        // Adding to the remaining time, instead of resetting it, carries a delay over: at 24 fps,
        // a remainder of -0.01 s makes the next frame last about 0.032 s and not 0.042 s.
        currentFrameTime += 1f / fps;
        if (playMode == PlayMode.once && currentFrame + 1 > endFrame)
        {
            Complete();
            return false;
        }

        // The remainder wraps to 0 after the end frame and the clamp lifts it to the start frame.
        // With frames 2 to 5, 5 becomes 6 % 6 = 0 and then 2.
        currentFrame = Scalar.Clamp((currentFrame + 1) % (endFrame + 1), startFrame, endFrame + 1);
        if (isTexture)
            currentTexture = allTextures[currentFrame - startFrame];
        return true;
    }

    /// <summary>
    /// Names are cached, because EngineUpdate asks for one on every update. With the base "spark"
    /// and 3 places, frame 7 gives "spark007"; a longer number is not cut.
    /// </summary>
    private string SpriteNameOf(int frame)
    {
        if (!spriteNames.TryGetValue(frame, out var name))
        {
            spriteNames[frame] = name =
                spriteNameBase + frame.ToString(CultureInfo.InvariantCulture).PadLeft(numberOfNumeratorPlaces, '0');
        }
        return name;
    }

    private void Complete()
    {
        // Disabled before the callback runs, so a callback that enables the addon again is not
        // overruled.
        EngineEnabled = false;
        if (hideOnComplete)
            MyComponent.VisibleAndEnabled = false;
        OnComplete?.Invoke();
    }
}
