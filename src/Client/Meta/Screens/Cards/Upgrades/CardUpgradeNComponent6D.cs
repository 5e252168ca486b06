using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Carries a card's upgrade glow inside the GUI.</summary>
public class CardUpgradeNComponent6D : NComponent6D
{
    [Authored(Required = true)] public CardUpgradeController CardUpgradeController;

    public void SetGlowColor(SpellDefinition? card) => CardUpgradeController.SetGlowColor(card);

    public void TriggerAnimations() => CardUpgradeController.TriggerAnimations();
}
