/*
 * Shows a list of sprite names one after another: an animator counts through frame numbers, and
 * ShowFrame turns each number into a name. StartAnimation hands the setter either to a shared
 * synchronizer or to NAnimator, and the playback members act on the animation it gets back. The
 * names come from the constructor or, when first needed, from InitializeSpriteNames. Changing the
 * speed, the number of frames or the synchronizer starts a running animation again.
 */
namespace Gloamcraft.Framework;

/// <summary>Animates a sprite by showing a list of pictures. It can be used like other animations.</summary>
public class SpriteNameAnimation : NAnimation
{
    private readonly Action<int> setter;
    private float frameRate = 30f;
    private List<string>? spriteNames;
    private int framesCountTotal;
    private SynchronizerAnimation<int>? synchronizerAnimation;
    private NAnimation? animation;

    /// <param name="spriteNames">Null when a subclass provides the names.</param>
    public SpriteNameAnimation(UISprite? sprite, List<string>? spriteNames)
    {
        MySprite = sprite;
        this.spriteNames = spriteNames;
        setter = ShowFrame;
    }

    public UISprite? MySprite { get; set; }

    /// <summary>The number of pictures per second.</summary>
    public float FrameRate
    {
        get => frameRate;
        set
        {
            if (Scalar.Approximately(value, frameRate))
                return;
            frameRate = value;
            RestartIfPlaying();
        }
    }

    public float FrameDuration
    {
        get => 1f / frameRate;
        set => FrameRate = 1f / value;
    }

    /// <summary>The number of pictures, unless another number was set.</summary>
    public int FramesCountTotal
    {
        // With 4 names, a total of 10 and no offset, frames 4 to 9 show the first picture, which
        // gives a pause before the next round.
        get => framesCountTotal > 0 ? framesCountTotal : SpriteNamesCount;
        set
        {
            if (value == framesCountTotal)
                return;
            framesCountTotal = value;
            RestartIfPlaying();
        }
    }

    /// <summary>An animation that several sprites share to stay synchronised.</summary>
    public SynchronizerAnimation<int>? SynchronizerAnimation
    {
        get => synchronizerAnimation;
        set
        {
            if (ReferenceEquals(value, synchronizerAnimation))
                return;
            synchronizerAnimation = value;
            RestartIfPlaying();
        }
    }

    // Changes to these properties take effect at the next start.
    public AnimationType AnimationType { get; set; } = AnimationType.Loop;
    public float AnimationStartTime { get; set; }
    /// <summary>
    /// ShowFrame subtracts it at each call, so a new value also shifts an animation that is already
    /// running.
    /// </summary>
    public int FirstFrameOffset { get; set; }

    /// <summary>
    /// While the names are null, each read asks InitializeSpriteNames, which lets a subclass
    /// rebuild them after InvalidateSpriteNames.
    /// </summary>
    public IReadOnlyList<string>? SpriteNames => spriteNames ??= InitializeSpriteNames();
    public int SpriteNamesCount => SpriteNames?.Count ?? 0;

    public virtual bool IsPlaying => animation is { IsPlaying: true };
    public virtual bool IterationFinished => animation is { IterationFinished: true };

    public virtual void Stop(bool skipCallback) => animation?.Stop(skipCallback);

    public virtual void Finish() => animation?.Finish();

    public void InvalidateSpriteNames() => spriteNames = null;

    public void StartAnimation(bool stopCurrentAnimationIfRunning = true, Action? callback = null)
    {
        if (!NApplication.IsPlaying)
            return;
        if (stopCurrentAnimationIfRunning)
            NAnimator.StopAndClearAnimation(ref animation, false);
        // A running animation gets here only if it wasn't to be stopped; it then goes on, and the
        // new callback is not used.
        if (!MySprite.Alive() || IsPlaying || SpriteNamesCount == 0)
            return;
        var count = FramesCountTotal;
        // Without a synchronizer, 12 frames at a rate of 30 run from 0 to 11 in 0.4 seconds. A
        // synchronizer gets only the setter and the callback, not the rate, start time or type.
        animation = synchronizerAnimation != null
            ? synchronizerAnimation.AddAnimation(setter, callback)
            : NAnimator.AddAnimationInt(
                setter, EasingFunctions.Linear, 0, count - 1, count / frameRate, 0f, AnimationStartTime, AnimationType, callback);
    }

    /// <summary>Returns the names of the pictures when the constructor got none.</summary>
    protected virtual List<string>? InitializeSpriteNames() => null;

    /// <summary>
    /// The last frame and the duration are passed as plain values at the start, so new ones need a
    /// new start.
    /// </summary>
    private void RestartIfPlaying()
    {
        if (IsPlaying)
            StartAnimation();
    }

    private void ShowFrame(int frame)
    {
        if (!MySprite.Alive() || SpriteNames is not { Count: > 0 } names)
            return;
        var count = FramesCountTotal;
        frame -= FirstFrameOffset;
        if (AnimationType == AnimationType.Once)
            frame = Math.Min(frame, count - 1);
        // With 8 frames and an offset of 3, frame 1 becomes -2 and then 6. The count can't be 0
        // here, as there is at least one name.
        frame %= count;
        if (frame < 0)
            frame = Math.Max(frame + count, 0);
        MySprite.SpriteName = names[frame < names.Count ? frame : 0];
    }
}
