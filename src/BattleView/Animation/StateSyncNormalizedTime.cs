namespace Gloamcraft.BattleView;

/// <summary>Sets the playback position of its state's clip from a parameter. From 1 on, the clip plays normally.</summary>
public sealed class StateSyncNormalizedTime : StateBehaviourBase
{
    public string normalizedTimeParameterName = "NormalizedTime";

    protected override void OnUpdateActive()
    {
        var time = Scalar.Clamp01(animator!.GetFloat(normalizedTimeParameterName));
        if (time < 1)
            animator.Seek(time, stateInfo.Layer);
    }
}
