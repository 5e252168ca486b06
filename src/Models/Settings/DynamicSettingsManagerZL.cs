namespace Gloamcraft.Models;

/// <summary>Registers the sections of this game's settings.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(DynamicSettingsManager))]
public class DynamicSettingsManagerZL : DynamicSettingsManager
{
    protected override bool LoadGeneralSettingsImpl(string json) => SettingsDocument.Read<SettingsSchemaZL>(json) != null;

    protected override bool LoadPaymentSettingsImpl(string json) => SettingsDocument.Read<PaymentsSettingsSchema>(json) != null;
}
