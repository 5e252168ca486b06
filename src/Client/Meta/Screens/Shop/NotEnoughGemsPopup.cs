namespace Gloamcraft.Client;

/// <summary>Says that gold or gems are short, and leads to the shop.</summary>
public partial class NotEnoughGemsPopup
{
    [Shell]
    public static void Show(CurrencyType currency)
    {
    }
}
