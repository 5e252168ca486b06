namespace Gloamcraft.Client;

/// <summary>The bar over a unit.</summary>
[Shell]
public sealed class HealthBarHudRenderer : NRenderer
{
    public static NRoot? Root => null;

    public static bool ShouldShowHealthBar(CreepView? view) => false;

    public void UpdateView()
    {
    }

    public void AnimateHealthLoss()
    {
    }
}
