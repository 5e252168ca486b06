namespace Gloamcraft.BattleView;

/// <summary>A minion whose bow fades out after its death.</summary>
public sealed class RangedView : MinionView
{
    [Authored(Required = true)] private Renderer bowMaterial;

    /// <summary>Maps the seconds since the death to the remaining alpha value of the bow.</summary>
    [Authored] private AnimationCurve bowFadeOut = AnimationCurve.Linear(0, 1, 0.5f, 0);

    /// <summary>The bow is dissolved together with the body, so it is also reset for the next unit.</summary>
    public override void SetCutout(float cutout, float emission)
    {
        base.SetCutout(cutout, emission);
        FadeBow(1 - cutout);
    }

    protected override void DeadUpdate(float dT)
    {
        base.DeadUpdate(dT);
        FadeBow(bowFadeOut.Evaluate(TimeSinceDeath));
    }

    private void FadeBow(float share)
    {
        var color = bowMaterial.SharedMaterial!.Color;
        bowMaterial.Overrides().SetColor(ShaderParams.Color, color.WithAlpha(color.a * share));
    }
}
