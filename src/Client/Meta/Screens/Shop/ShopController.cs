namespace Gloamcraft.Client;

/// <summary>The shop's screen of the main menu.</summary>
[Shell]
public class ShopController : MenuScreenController
{
    public enum Tabs
    {
        CardsChestsAndGems,
        Vip,
    }

    /// <summary>The tab on which the shop opens next time, once.</summary>
    public static Tabs? TabToShow { get; set; }

    public void NavigateToGems()
    {
    }

    public void NavigateToGold()
    {
    }

    public void NavigateToVIP()
    {
    }
}
