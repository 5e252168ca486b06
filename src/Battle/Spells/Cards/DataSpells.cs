namespace Gloamcraft.Battle;

// These spells are defined entirely by their records: targets, duration, damage and statuses.

public partial class AshCloudSpell : Spell<AshCloudSpellSettings>;
public partial class AshCloudSpellSettings : SpellSettings<AshCloudSpell>;

public partial class ExtraCrystalSpell : Spell<ExtraCrystalSpellSettings>;
public partial class ExtraCrystalSpellSettings : SpellSettings<ExtraCrystalSpell>;

public partial class FlamingWeaponSpell : Spell<FlamingWeaponSpellSettings>;
public partial class FlamingWeaponSpellSettings : SpellSettings<FlamingWeaponSpell>;

public partial class FreezeSpell : Spell<FreezeSpellSettings>;
public partial class FreezeSpellSettings : SpellSettings<FreezeSpell>;

public partial class GravityFieldSpell : Spell<GravityFieldSpellSettings>;
public partial class GravityFieldSpellSettings : SpellSettings<GravityFieldSpell>;

public partial class HealSpell : Spell;

public partial class HealOverTimeSpell : Spell<HealOverTimeSpellSettings>;
public partial class HealOverTimeSpellSettings : SpellSettings<HealOverTimeSpell>;

public partial class HealingWaveSpell : Spell;
public partial class HealingWaveSpellSettings : SpellSettings<HealingWaveSpell>;

public partial class InvisibilitySpell : Spell<InvisibilitySpellSettings>;
public partial class InvisibilitySpellSettings : SpellSettings<InvisibilitySpell>;

public partial class JudgmentSpell : Spell;
public partial class JudgmentSpellSettings : SpellSettings<JudgmentSpell>;

public partial class LastChargeSpell : Spell<LastChargeSpellSettings>;
public partial class LastChargeSpellSettings : SpellSettings<LastChargeSpell>, CannotCastOnStunnedUnits;

public partial class LavaRiftSpell : Spell<LavaRiftSpellSettings>;
public partial class LavaRiftSpellSettings : SpellSettings<LavaRiftSpell>;

public partial class MagicShieldSpell : Spell<MagicShieldSpellSettings>;
public partial class MagicShieldSpellSettings : SpellSettings<MagicShieldSpell>;

public partial class MeteorStrikeSpell : Spell<MeteorStrikeSpellSettings>;
public partial class MeteorStrikeSpellSettings : SpellSettings<MeteorStrikeSpell>;

public partial class ProtectionSpell : Spell<ProtectionSpellSettings>;
public partial class ProtectionSpellSettings : SpellSettings<ProtectionSpell>;

public partial class RedemptionSpell : Spell<RedemptionSpellSettings>;
public partial class RedemptionSpellSettings : SpellSettings<RedemptionSpell>;

public partial class RetributionSpell : Spell<RetributionSpellSettings>;
public partial class RetributionSpellSettings : SpellSettings<RetributionSpell>;

public partial class ScorchingRaySpell : Spell<ScorchingRaySpellSettings>;
public partial class ScorchingRaySpellSettings : SpellSettings<ScorchingRaySpell>;

public partial class ShacklesSpell : Spell<ShacklesSpellSettings>;
public partial class ShacklesSpellSettings : SpellSettings<ShacklesSpell>;

public partial class SoulHarvestSpell : Spell<SoulHarvestSpellSettings>;
public partial class SoulHarvestSpellSettings : SpellSettings<SoulHarvestSpell>;

public partial class TransmuteSpawnerSpell : Spell;
public partial class TransmuteSpawnerSpellSettings : SpellSettings<TransmuteSpawnerSpell>;
