namespace Gloamcraft.BattleView;

/// <summary>Holds its state's clip at the point that a parameter names; from 1 on the clip runs by itself.</summary>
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
