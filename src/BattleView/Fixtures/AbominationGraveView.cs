using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A crack at a grave that an Abomination uses up. It grows during the spell and fades when the spell ends.</summary>
public sealed class AbominationGraveView : Component
{
    private static readonly int FadeParams = ShaderProperty.Id("_FadeParams");

    /// <summary>One of these is selected.</summary>
    [Authored(Required = true)] private List<MeshRenderer> cracks = [];
    [Authored] private float maxFadeIn = 1.3f;
    [Authored] private float fadeOutTime = 1;

    private AbominationSpell? spell;
    private MeshRenderer chosenCrack;

    /// <summary>The distance from the centre of the spell, as a multiple of its radius.</summary>
    private float length;

    private float deadTime;

    /// <summary>The components are: fade progress, sharpness of the fade, growth, and softness of the tip.</summary>
    private Vector4 crackFade;

    public void SyncWithSpell(AbominationSpell abomination)
    {
        var outwards = Transform.Position - abomination.InterpolatedPosition();
        Transform.Forward = outwards;
        spell = abomination;
        length = outwards.Length / (float)abomination.SpellRadius;
        deadTime = 0;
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
            crackFade.x = MathF.Min(deadTime, 0.99f);
            crackFade.y = MathF.Max(1, deadTime * 1.5f);
            deadTime += Clock.FrameTime / fadeOutTime;
        }

        chosenCrack.Overrides().SetVector(FadeParams, crackFade);
    }
}
