using Gloamcraft.Battle;

namespace Gloamcraft.Models;

/// <summary>What one source has done to one target. Place and health are those right after the first time.</summary>
public sealed class DamageOrHealingEvent(BaseBattleObject source, Creep target, bool isHealing)
{
    public BaseBattleObject SourceOfDamage => source;
    public bool IsHealing => isHealing;
    public NVector2 TargetPosition { get; } = target.Position;
    public NFloat TargetHealth { get; } = target.CurrentHealth;
    public NFloat DamageOrHealing { get; set; }

    /// <summary>Of the last time, in milliseconds.</summary>
    public long BattleTime { get; set; }
}
