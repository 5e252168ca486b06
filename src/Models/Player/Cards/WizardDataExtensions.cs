using Gloamcraft.Battle;

namespace Gloamcraft.Models;

public static class WizardDataExtensions
{
    extension(WizardType type)
    {
        /// <summary>Null if the wizard has no record.</summary>
        public WizardSettings? WizardSettings()
        {
            var settings = SettingsProvider.WizardSettings?.GetWizard(type);
            settings?.Type = type;
            return settings;
        }

        public bool CanUseSpell(SpellType spell) => SpellTypeUtil.CanBeUsedBy(spell, type);

        public bool CanUseSpell(SpellDefinition card) => type.CanUseSpell(card.SpellType);
    }
}
