namespace Gloamcraft.Client;

/// <summary>Gold or gems.</summary>
public class WizardingResource(CurrencyType type) : UserResource(0)
{
    public CurrencyType Type => type;
    public override string ResourceKey { get; } = "resource_name_" + type;

    protected override void ShowNotEnoughResourcesPopup() => NotEnoughGemsPopup.Show(type);
}
