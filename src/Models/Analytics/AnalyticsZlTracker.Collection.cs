using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

public abstract partial class AnalyticsZlTracker
{
    public static void CardInDeckSwapped(SpellDefinition swappedInSpell, SpellDefinition? swappedOutSpell = null) =>
        TrackGameEvent(
            7004, Name("swappedInSpell", swappedInSpell.SpellType),
            swappedOutSpell == null ? EventParam.None : Name("swappedOutSpell", swappedOutSpell.SpellType));

    public static void UIWizardSelectionScreen(WizardType wizardType) => TrackGameEvent(7019, Name("wizard", wizardType));

    public static void UIWizardSelectionPopup(bool loreOpened) =>
        TrackGameEvent(7020, new EventParam("info_panel", loreOpened ? "Lore" : "Info"));

    public static void ClaimFreeGift(SimpleStatus status) => TrackGameEvent(7012, Name("status", status));

    public static void ClaimChest(int slot, SimpleStatus status) =>
        TrackGameEvent(7013, Number("slot", slot), Name("status", status));

    public static void StartOpeningChest(int slot, SimpleStatus status) =>
        TrackGameEvent(7014, Number("slot", slot), Name("status", status));
}
