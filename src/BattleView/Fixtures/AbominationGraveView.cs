using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A crack at a grave that an abomination is made from: it grows with the spell, and fades when that ends.</summary>
public sealed class AbominationGraveView : Component
{
    private static readonly int FadeParams = ShaderProperty.Id("_FadeParams");

    /// <summary>One of them is shown.</summary>
    [Authored(Required = true)] private List<MeshRenderer> cracks = [];
    [Authored] private float maxFadeIn = 1.3f;
    [Authored] private float fadeOutTime = 1;

    private AbominationSpell? spell;
    private MeshRenderer chosenCrack;

    /// <summary>From the middle of the spell, in its radii.</summary>
    private float length;

    private float deadTime;

    /// <summary>How far it has faded, how sharply, how far it has grown, and how soft its tip is.</summary>
    private Vector4 crackFade;

    public void SyncWithSpell(AbominationSpell abomination)
    {
        var outwards = Transform.Position - abomination.InterpolatedPosition();
        Transform.Forward = outwards;
        (spell, length, deadTime) = (abomination, outwards.Length / (float)abomination.SpellRadius, 0);
        chosenCrack = cracks[RandomUtil.GetRandomInt(0, cracks.Count - 1)];
        foreach (var crack in cracks)
            crack.EngineEnabled = crack == chosenCrack;
        chosenCrack.Overrides().SetVector(FadeParams, crackFade = new Vector4(0, 1, 0, 0.3f));
    }

    protected override void EngineUpdate()
    {
        if (spell == null)
            return;
        if (spell.IsActive)
        {
            crackFade.z = (float)spell.InterpolatedProgress(ShownBattle.Current.Interpolation) * maxFadeIn * length;
        }
        else
        {
            (crackFade.x, crackFade.y) = (MathF.Min(deadTime, 0.99f), MathF.Max(1, deadTime * 1.5f));
            deadTime += Clock.FrameTime / fadeOutTime;
        }

        chosenCrack.Overrides().SetVector(FadeParams, crackFade);
    }
}
