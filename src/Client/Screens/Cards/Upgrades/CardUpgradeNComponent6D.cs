using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Contains the 3D glow of a card within the GUI.</summary>
public class CardUpgradeNComponent6D : NComponent6D
{
    [Authored(Required = true)] public CardUpgradeController CardUpgradeController;

    public void SetGlowColor(SpellDefinition? card) => CardUpgradeController.SetGlowColor(card);

    public void TriggerAnimations() => CardUpgradeController.TriggerAnimations();
}
