namespace Gloamcraft.Client;

/// <summary>Lets icons fly to any object. It counts nothing, so each icon that lands is the last.</summary>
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

/// <summary>One that counts down what was announced to it.</summary>
public sealed class FlyingUpgradeCurrencyTargetDummy : FlyingCurrencyTargetDummy
{
    public override void EndFlyInAnimation(int amount) => IncomingAmount = Math.Max(0, IncomingAmount - amount);
}
