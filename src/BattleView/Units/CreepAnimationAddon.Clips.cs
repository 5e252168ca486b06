namespace Gloamcraft.BattleView;

public sealed partial class CreepAnimationAddon
{
    /// <summary>A pose is held just before the end of its clip, because a clip that reaches its end stops.</summary>
    private const float LastPose = 0.999f;

    private ClipPlayer? creepAnimation;

    public Clip? LastPlayedAnimation
    {
        get;
        private set
        {
            if (field != null && field == primaryAttackAnimation && value != field)
                AudioSystem.PostEvent("MINION_ATTACK_STOP", SceneObject);
            field = value;
        }
    }

    public void FreezeAnimation() => creepAnimation?.Freeze();

    private bool IsPlaying(Clip clip) => creepAnimation != null && creepAnimation.IsPlaying(clip);

    /// <summary>Stops the animation but keeps the current pose.</summary>
    private void Stop()
    {
        creepAnimation?.Stop();
        LastPlayedAnimation = null;
    }

    private void Loop(Clip? clip, float speed = 1) => Keep(clip, loops: true, ClipPlayer.DefaultFade)?.Speed = speed;

    private void PlayOnce(Clip? clip, float fade = ClipPlayer.DefaultFade)
    {
        if (clip != LastPlayedAnimation)
            Keep(clip, loops: false, fade)?.Speed = 1;
    }

    private void Hold(Clip? clip, float normalizedTime, float fade = ClipPlayer.DefaultFade)
    {
        if (Keep(clip, loops: false, fade) is { } state)
        {
            state.NormalizedTime = MathF.Min(normalizedTime, LastPose);
            state.Speed = 0;
        }
    }

    /// <summary>Starts the clip unless it is already playing.</summary>
    private ClipState? Keep(Clip? clip, bool loops, float fade)
    {
        if (clip == null || creepAnimation == null)
            return null;
        var state = creepAnimation[clip];
        state.Loops = loops;
        if (clip != LastPlayedAnimation || !state.IsPlaying)
            creepAnimation.CrossFade(clip, fade);
        LastPlayedAnimation = clip;
        return state;
    }
}
