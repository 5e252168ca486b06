namespace Gloamcraft.Client;

/// <summary>What flying icons head for. It is a component; when it is destroyed its icons go without landing.</summary>
public interface FlyingCurrencyTarget
{
    /// <summary>In the world.</summary>
    Vector3 FlyInTarget { get; }

    /// <summary>What is still on its way.</summary>
    int IncomingAmount { get; }

    void StartFlyInAnimation(int newAmount);

    void EndFlyInAnimation(int amount);

    /// <summary>An icon is near: from 0 to 1.</summary>
    void ApplyGlow(float glow);

    /// <summary>The last icon has landed.</summary>
    void OnFinishedAnimation();
}
