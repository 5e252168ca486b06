namespace Gloamcraft.BattleView;

/// <summary>A minion whose bow fades after its death.</summary>
public sealed class RangedView : MinionView
{
    [Authored(Required = true)] private Renderer bowMaterial;

    /// <summary>From seconds since death to what is left of the bow's alpha.</summary>
    [Authored] private AnimationCurve bowFadeOut = AnimationCurve.Linear(0, 1, 0.5f, 0);

    /// <summary>The bow goes and comes with its archer, and so is whole again for each new one.</summary>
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
