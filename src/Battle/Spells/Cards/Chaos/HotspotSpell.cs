/*
 * Scales the primary damage by a factor that depends on how many timer ticks have passed. The
 * spell counts the ticks, and its settings turn the count into a factor.
 */
using System.Linq;

namespace Gloamcraft.Battle;

/// <summary>Burns an area in several waves of different strength.</summary>
public partial class HotspotSpell : Spell<HotspotSpellSettings>
{
    private int waveCount;

    protected override void OnTimerTick()
    {
        base.OnTimerTick();
        waveCount++;
    }

    public override NFloat CalculatePrimaryDamageToCreep(Creep creep) =>
        base.CalculatePrimaryDamageToCreep(creep) * Settings.GetWaveDamageFactor(waveCount);
}

public partial class HotspotSpellSettings : SpellSettings<HotspotSpell>
{
    /// <summary>The last value applies to all further waves.</summary>
    public List<float> damagePerWaveFactor = new();

    /// <summary>
    /// Factors of 1 and 0.5 give 1 for count 0, and 0.5 for count 1 and above. The empty list is
    /// handled first, because Math.Clamp throws when the maximum is below the minimum.
    /// </summary>
    public NFloat GetWaveDamageFactor(int waveCount) =>
        damagePerWaveFactor.Count == 0
            ? NFloat.One
            : damagePerWaveFactor[Math.Clamp(waveCount, 0, damagePerWaveFactor.Count - 1)];

    protected override object CustomPlaceholder() =>
        string.Join(", ", damagePerWaveFactor.Select(factor => factor * PrimaryDamage.AbsoluteDamage));
}
