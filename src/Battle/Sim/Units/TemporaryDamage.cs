namespace Gloamcraft.Battle;

/// <summary>Reduces a unit's health over a duration, and can restore it.</summary>
public sealed partial class TemporaryDamage : BaseBattleObject
{
    public readonly Creep Creep;
    private readonly NFloat damageTotal;
    private readonly NFloat duration;
    private NFloat currentDamage;
    private bool isReturning;

    public TemporaryDamage(Creep creep, NFloat damageTotal, NFloat duration)
    {
        Creep = creep;
        this.damageTotal = damageTotal;
        this.duration = duration;
        Initialize(creep.Controller!);
    }

    public void ReturnHealth() => isReturning = true;

    protected override void OnAct(NFloat dT)
    {
        if (!Creep.IsActive)
        {
            Deactivate();
            return;
        }
        var step = damageTotal * dT / duration;
        if (isReturning)
            Return(step);
        else if (currentDamage < damageTotal)
            Drain(step);
    }

    private void Return(NFloat step)
    {
        if (currentDamage - step < NFloat.Zero)
            step = currentDamage;
        currentDamage -= step;
        Creep.CurrentHealth += step;
        if (currentDamage <= NFloat.Zero)
            Deactivate();
    }

    private void Drain(NFloat step)
    {
        if (currentDamage + step > damageTotal)
            step = damageTotal - currentDamage;
        currentDamage += step;
        Creep.CurrentHealth -= step;
    }
}
