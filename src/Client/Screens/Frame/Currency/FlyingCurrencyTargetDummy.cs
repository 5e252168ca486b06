namespace Gloamcraft.Client;

/// <summary>Lets icons fly to any object. It does not count them, so each arriving icon counts as the last.</summary>
public class FlyingCurrencyTargetDummy : SceneBehaviourProxy, FlyingCurrencyTarget
{
    public int IncomingAmount { get; set; }

    public Vector3 FlyInTarget => GetComponent<NComponent>()?.PivotPosition(0.5f, 0.5f).SetZ(0) ?? Transform.Position;

    public void StartFlyInAnimation(int newAmount)
    {
    }

    public virtual void EndFlyInAnimation(int amount)
    {
    }

    public void ApplyGlow(float glow)
    {
    }

    public void OnFinishedAnimation()
    {
    }
}

/// <summary>A target that subtracts each arriving amount from the announced total.</summary>
public sealed class FlyingUpgradeCurrencyTargetDummy : FlyingCurrencyTargetDummy
{
    public override void EndFlyInAnimation(int amount) => IncomingAmount = Math.Max(0, IncomingAmount - amount);
}
