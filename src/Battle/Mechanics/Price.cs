namespace Gloamcraft.Battle;

public struct Price(CurrencyType type, int amount)
{
    public CurrencyType Type = type;
    public int Amount = amount;
}

/// <summary>A gold pack in the shop.</summary>
public class GoldPackage
{
    public int Id;
    public int GoldAmount;
    public int PriceInGems;
}
