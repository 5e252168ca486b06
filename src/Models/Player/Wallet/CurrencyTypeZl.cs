namespace Gloamcraft.Models;

/// <summary>The values in the header to which collected rewards can fly: the two currencies and experience.</summary>
public sealed class CurrencyTypeZl
{
    public static readonly CurrencyTypeZl Gold = new("Gold");
    public static readonly CurrencyTypeZl Gems = new("Gems");
    public static readonly CurrencyTypeZl Xp = new("Xp");

    private CurrencyTypeZl(string name) => Name = name;

    public string Name { get; }

    public static implicit operator CurrencyTypeZl(CurrencyType currencyType) => currencyType switch
    {
        CurrencyType.Soft => Gold,
        CurrencyType.Hard => Gems,
        _ => throw new ArgumentOutOfRangeException(nameof(currencyType)),
    };

    public CurrencyType ToCurrencyType() =>
        this == Gold ? CurrencyType.Soft
        : this == Gems ? CurrencyType.Hard
        : throw new InvalidCastException($"{Name} is no currency.");
}
