using Gloamcraft.Battle;

namespace Gloamcraft.Models;

/// <summary>
/// The total damage or healing from one source to one target. Position and health are those right after the first hit.
/// </summary>
public sealed class DamageOrHealingEvent(BaseBattleObject source, Creep target, bool isHealing)
{
    public BaseBattleObject SourceOfDamage => source;
    public bool IsHealing => isHealing;
    public NVector2 TargetPosition { get; } = target.Position;
    public NFloat TargetHealth { get; } = target.CurrentHealth;
    public NFloat DamageOrHealing { get; set; }

    /// <summary>The time of the last hit in milliseconds.</summary>
    public long BattleTime { get; set; }
}
