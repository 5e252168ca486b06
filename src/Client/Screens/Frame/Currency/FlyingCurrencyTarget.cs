namespace Gloamcraft.Client;

/// <summary>
/// The target of flying icons. It is implemented by components. If the target is destroyed, its icons disappear without
/// arriving.
/// </summary>
public interface FlyingCurrencyTarget
{
    /// <summary>In world coordinates.</summary>
    Vector3 FlyInTarget { get; }

    /// <summary>The amount that is still flying to the target.</summary>
    int IncomingAmount { get; }

    void StartFlyInAnimation(int newAmount);

    void EndFlyInAnimation(int amount);

    /// <summary>Called when an icon is near. The value ranges from 0 to 1.</summary>
    void ApplyGlow(float glow);

    /// <summary>Called when the last icon has arrived.</summary>
    void OnFinishedAnimation();
}
