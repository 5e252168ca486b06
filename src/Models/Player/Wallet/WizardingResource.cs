namespace Gloamcraft.Models;

/// <summary>Gold or gems.</summary>
public class WizardingResource(CurrencyType type) : UserResource(0)
{
    /// <summary>The player wants to spend more than he has.</summary>
    public static Action<CurrencyType>? Missed { get; set; }

    public CurrencyType Type => type;
    public override string ResourceKey { get; } = "resource_name_" + type;

    protected override void ShowNotEnoughResourcesPopup() => Missed?.Invoke(type);
}
