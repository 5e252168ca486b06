namespace Gloamcraft.Models;

/// <summary>Gold or gems.</summary>
public class WizardingResource(CurrencyType type) : UserResource(0)
{
    /// <summary>Called when the player can't afford something. The client then shows its popup.</summary>
    public static Action<CurrencyType>? NotEnough { get; set; }

    public CurrencyType Type => type;
    public override string ResourceKey { get; } = "resource_name_" + type;

    protected override void ShowNotEnoughResourcesPopup() => NotEnough?.Invoke(type);
}
