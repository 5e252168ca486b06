using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

// Views that only define the type of their spell.
public sealed class HolyNovaSpellView : SpellView<HolyNovaSpell>;

public sealed class JusticeSpellView : SpellView<JusticeSpell>;

public sealed class LastChargeSpellView : SpellView<LastChargeSpell>;

public sealed class PowerOverwhelmingSpellView : SpellView<PowerOverwhelmingSpell>;
