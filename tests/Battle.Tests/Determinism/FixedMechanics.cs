/*
 * Builds a fixed set of rules, units and cards in memory and serves it through the lookup of the
 * base class. The constructor hands the lookup of a still empty dictionary to the base class, then
 * the methods for rules, units, cards and effects fill it through the Add overloads. These stamp
 * the type and the common card values on a record and derive its path from the enum name.
 * ScriptedBattle shares one instance between all battles of the process. Nearly any number here
 * can influence the battle, and with it the stored hashes.
 */
using static Gloamcraft.Battle.CastingTemplateType;
using static Gloamcraft.Battle.CreepMechanicsSettings;
using static Gloamcraft.Battle.SpellType;
using static Gloamcraft.Protocol.CardRarity;

namespace Gloamcraft.Battle.Tests;

/// <summary>
/// The records for the battle with stored hashes. They are an old copy of the game's own. Don't change them when the game is
/// balanced.
/// </summary>
internal sealed class FixedMechanics : ResourceSettingsProvider
{
    /// <summary>
    /// The base class looks records up in this same dictionary, so what is added after its
    /// constructor has run is found too. The keys begin with Root.
    /// </summary>
    private readonly Dictionary<string, BaseMechanicsSettings> records;

    /// <summary>
    /// Creates the dictionary here, because an instance field cannot be used yet in the call of the
    /// base constructor.
    /// </summary>
    public FixedMechanics() : this(new())
    {
    }

    /// <summary>
    /// GetValueOrDefault gives null for an unknown path instead of throwing, so a forgotten record
    /// shows up where it is used and not here.
    /// </summary>
    private FixedMechanics(Dictionary<string, BaseMechanicsSettings> records) : base(records.GetValueOrDefault)
    {
        this.records = records;
        // None of these calls reads what another one added, so a record may refer to one that is
        // added later.
        AddRules();
        AddUnits();
        AddUnitCards();
        AddSpells();
        AddEffects();
    }

    /// <summary>
    /// A second record with the same path replaces the first without an error.
    /// </summary>
    private void Add(string path, BaseMechanicsSettings record) => records[Root + path] = record;

    /// <summary>
    /// Sets the type on the record and in the path from one argument, so they cannot disagree.
    /// UnitType.Melee, for example, gets the name "MeleeUnitSettings". The record itself is
    /// changed, so every call needs its own.
    /// </summary>
    private void Add(UnitType type, CreepMechanicsSettings record)
    {
        record.UnitType = type;
        Add(Path(UnitSettingsPath, type + "UnitSettings"), record);
    }

    /// <summary>
    /// Overwrites type, rarity, mana cost, template and the single target flag, so setting these in
    /// the initializer of a record has no effect.
    /// </summary>
    private void Add(SpellType type, CardRarity rarity, int mana, CastingTemplateType template, SpellSettings record)
    {
        record.SpellType = type;
        record.Rarity = rarity;
        record.manaCost = mana;
        record.castingTemplate = template;
        // Derived from the template: SingleTargetLinked gives true, WholeLane and Resurrect give
        // false.
        record.isSingleTargetSpell = template is SingleTarget or SingleTargetLinked or SingleTargetWithAOEHover;
        // A card without a duration, such as Preparation, gets an empty object, so the field is
        // not null.
        record.durationSettings ??= new();
        Add(Path(SpellSettingsPath, type + "SpellSettings"), record);
    }

    /// <summary>
    /// Adds a card that spawns a unit. Without a record it uses a plain SpawnUnitSpellSettings; one
    /// is passed when the card needs more than the unit type. Targets become 0 in either case, even
    /// if the record has set them.
    /// </summary>
    private void Add(SpellType type, CardRarity rarity, int mana, UnitType unit, SpawnUnitSpellSettings? record = null)
    {
        record ??= new();
        record.UnitType = unit;
        record.targets = 0;
        // The fourth argument is a template and not a unit, so this calls the overload above and
        // not itself.
        Add(type, rarity, mana, SpawnUnit, record);
    }

    private void AddRules()
    {
        // Everything is left at the defaults of the class. Such defaults, here and in fields that
        // other records don't set, are part of the battle too: changing one in the class can
        // change the stored hashes.
        Add(WizardMechanicsSettingsPath, new WizardMechanicsSettings());
        // The braces after OvertimeStages have no "new", so they add to the list that the object
        // already has.
        Add(GeneralBattleSettingsPath, new GeneralBattleSettings
        {
            MeleeAttackRange = 0.7f,
            AttackSpeed = 0.6f,
            Upswing = 0.4f,
            SpeedMultiplier = 0.1f,
            RangedAttackMultiplier = 1,
            OvertimeStartTressholdSeconds = 60,
            OvertimeStages = { new() { DamagePercentage = 0.01f }, new() { StageStartTime = 10, DamagePercentage = 0.05f } },
        });
        // The hand size matches the 16 cards of each deck in ScriptedBattle. DeterminismTests also
        // counts on 16 when it shifts card indexes, so change them together.
        var rules = new OnlineMechanicsSettings
        {
            cardsInHandPlayer = 16,
            StartCardsInHand = 12,
            NextCardsStart = 3,
            wizardHP = 6000,
            OverrideCastleHp = true,
            MapSettings = new() { Width = 12, Height = 4, LanePositions = 1 },
        };
        // Makes nine stages, with caps from 4 to 12 inclusive. At 6 each, their lifetimes add up
        // to 54.
        for (var cap = 4; cap <= 12; cap++)
            rules.ManaSettings.Add(new() { ManaCap = cap, ManaPerSecond = 0.7f, ManaCapLifetime = 6 });
        Add(Path(BattleSettingsPath, "DefaultBattleSettings"), rules);
        // The argument is the number of levels, which falls with rarity: a common card gets 12 * 3
        // = 36 steps, a legendary one 6 * 3 = 18. The decks use levels 0 to 3.
        Add(SpellUpgradeSettingsPath, new SpellUpgradeSettings
        {
            DurationUpgradePerRank = 0.1f,
            Common = Upgrades(12),
            Rare = Upgrades(10),
            Epic = Upgrades(8),
            Legendary = Upgrades(6),
        });
    }

    // Each new level takes two small upgrades.
    private static SpellUpgradeTable Upgrades(int levels)
    {
        var table = new SpellUpgradeTable();
        // Counts from 1, so that the third step of each group is the upgrade. For 6 levels there
        // are 18 entries, with IsUpgrade set in steps 3, 6, 9, 12, 15 and 18. Starting at 0 would
        // mark the very first entry.
        for (var step = 1; step <= levels * 3; step++)
            table.Levels.Add(new() { IsUpgrade = step % 3 == 0 });
        return table;
    }

    /// <summary>
    /// Holds the wizard and every unit named in AddUnitCards. A new unit card needs its unit here
    /// as well, or the lookup of the unit gives null.
    /// </summary>
    private void AddUnits()
    {
        // Has no speed, no attack strategy and no damage.
        Add(UnitType.Wizard, new CreepMechanicsSettings
        {
            sizeRadius = 0.5f,
            maxHealth = 12000,
            walkSpeed = 0,
            AttackSettings = new() { StrategyType = AttackStrategyType.DontAttack, attackDamage = 0 },
        });
        Add(UnitType.Melee, new CreepMechanicsSettings
        {
            sizeRadius = 0.3f,
            maxHealth = 250,
            walkSpeed = 6,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 24 },
        });
        Add(UnitType.Ranged, new CreepMechanicsSettings
        {
            sizeRadius = 0.25f,
            maxHealth = 120,
            walkSpeed = 6,
            AttackSettings = new()
            {
                StrategyType = AttackStrategyType.Range,
                attackDamage = 21,
                AttackRange = 3,
                projectileName = "Arrow",
            },
        });
        // Weak on its own, but its card sets CountPerLane to 8, which makes 8 * 55 = 440 health in
        // a lane, against 250 for one Melee unit.
        Add(UnitType.SkeletonSwordsman, new SkeletonSwordsmanUnitSettings
        {
            sizeRadius = 0.2f,
            maxHealth = 55,
            walkSpeed = 7,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 10 },
        });
        Add(UnitType.Illusionist, new CreepMechanicsSettings
        {
            sizeRadius = 0.3f,
            maxHealth = 300,
            walkSpeed = 5,
            AttackSettings = new()
            {
                StrategyType = AttackStrategyType.Range,
                attackDamage = 55,
                AttackRange = 3,
                projectileName = "Spark",
            },
        });
        // HasSpawnAction comes with a SpecialMoveDuration, here and for the Necromancer.
        Add(UnitType.ShapeShifter, new CreepMechanicsSettings
        {
            sizeRadius = 0.3f,
            maxHealth = 260,
            walkSpeed = 5,
            HasSpawnAction = true,
            SpecialMoveDuration = 0.6f,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 26 },
        });
        // Extra values of a unit are a list of keyed entries. Those of type Percent are written as
        // fractions, such as 0.8. As with OvertimeStages, the braces add to an existing list.
        Add(UnitType.Highlander, new CreepMechanicsSettings
        {
            sizeRadius = 0.5f,
            maxHealth = 1240,
            walkSpeed = 5,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 118 },
            CreepStats =
            {
                new() { Key = LevelUpDiffKey.MaxAttackDecrease, Value = 0.8f, Type = CreepStatType.Percent },
                new() { Key = LevelUpDiffKey.MaxSizeDecrease, Value = 0.3f, Type = CreepStatType.Percent },
            },
        });
        Add(UnitType.Necromancer, new CreepMechanicsSettings
        {
            sizeRadius = 0.3f,
            maxHealth = 620,
            walkSpeed = 4,
            HasSpawnAction = true,
            SpecialMoveDuration = 0.8f,
            AttackSettings = new()
            {
                StrategyType = AttackStrategyType.Range,
                attackDamage = 48,
                AttackRange = 3,
                projectileName = "Soul",
            },
        });
        // Needs its own settings class, because ManaCostIncrement is set besides the common
        // fields.
        Add(UnitType.Bane, new BaneMinionSettings
        {
            sizeRadius = 0.4f,
            maxHealth = 835,
            walkSpeed = 5,
            ManaCostIncrement = 1,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 72 },
        });
        // The first two entries are upgradable and leave Type at its default, with plain amounts
        // of 16 and 120. The third is a fraction.
        Add(UnitType.Magic, new CreepMechanicsSettings
        {
            sizeRadius = 0.35f,
            maxHealth = 620,
            walkSpeed = 6,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 48 },
            CreepStats =
            {
                new() { Key = LevelUpDiffKey.DamageIncresePerUnit, Value = 16, IsUpgradable = true },
                new() { Key = LevelUpDiffKey.HealthIncreasePerUnit, Value = 120, IsUpgradable = true },
                new() { Key = LevelUpDiffKey.ScaleModifier, Value = 0.03f, Type = CreepStatType.Percent },
            },
        });
        // Reaches 5 where the other ranged units reach 3, and is the one unit here that sets the
        // speed of its projectile.
        Add(UnitType.Catapult, new CreepMechanicsSettings
        {
            sizeRadius = 0.5f,
            maxHealth = 635,
            walkSpeed = 3,
            AttackSettings = new()
            {
                StrategyType = AttackStrategyType.Range,
                attackDamage = 172,
                AttackRange = 5,
                projectileName = "Boulder",
                projectileFlySpeed = 6,
            },
        });
        Add(UnitType.Vampir, new CreepMechanicsSettings
        {
            sizeRadius = 0.35f,
            maxHealth = 760,
            walkSpeed = 7,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 104 },
            CreepStats =
            {
                new() { Key = LevelUpDiffKey.LifeHealPercentage, Value = 0.5f, Type = CreepStatType.Percent },
            },
        });
    }

    /// <summary>
    /// Unit and card are separate records, joined by the unit type. The names can differ: the
    /// Warrior card spawns Melee, the Archer card Ranged.
    /// </summary>
    private void AddUnitCards()
    {
        Add(SpawnUnit_Warrior, Common, 3, UnitType.Melee);
        Add(SpawnUnit_Archer, Common, 3, UnitType.Ranged);
        Add(SpawnUnit_Illusionist, Epic, 5, UnitType.Illusionist, new() { SpawnInEveryLane = true });
        // A class of its own for this card; the other unit cards use SpawnUnitSpellSettings
        // itself.
        Add(SpawnUnit_ShapeShifter, Epic, 3, UnitType.ShapeShifter, new SpawnShapeShifterSpellSettings());
        Add(SpawnUnit_Highlander, Epic, 8, UnitType.Highlander);
        Add(SpawnUnit_SkeletonSwarm, Rare, 5, UnitType.SkeletonSwordsman, new() { CountPerLane = 8 });
        Add(SpawnUnit_Necromancer, Legendary, 7, UnitType.Necromancer);
        Add(SpawnUnit_Bane, Epic, 4, UnitType.Bane);
        // Costs 8, more than the caps 4 to 7 of the first four mana stages in AddRules. A test
        // demands that every card of the decks is played, so costs must stay within reach during
        // the battle.
        Add(SpawnUnit_Magic, Legendary, 8, UnitType.Magic);
        Add(SpawnUnit_Catapult, Epic, 7, UnitType.Catapult);
        Add(SpawnUnit_Vampir, Legendary, 8, UnitType.Vampir);
    }

    /// <summary>
    /// These 21 spells and the 11 unit cards are the 32 cards of both decks, first the left
    /// player's up to Preparation, then the right player's. A card that is added to a deck needs a
    /// record here.
    /// </summary>
    private void AddSpells()
    {
        // The duration is written out instead of using Simple, because it is also marked as
        // upgradable.
        Add(Freeze, Rare, 4, WholeLane, new FreezeSpellSettings
        {
            spellRadius = 6,
            isBuffSpell = true,
            stunCreeps = true,
            creepSpellAnimation = Creep.SpellAnimationType.Freeze,
            durationSettings = new() { hasDuration = true, totalDuration = 4.5f, durationIsUpgradable = true },
        });
        Add(LavaRift, Common, 4, AOECircle, new LavaRiftSpellSettings
        {
            spellRadius = 1,
            primaryDamage = new() { absoluteDamage = 180, Timing = SpellTiming.Instant },
            durationSettings = SpellDurationSettings.Simple(1.5f),
        });
        // Four jumps at a period of 0.15 take 0.6, which fits into the total duration of 2.
        Add(Generic_06_ChainLightning, Rare, 4, SingleTargetLinked, new ChainLightningSpellSettings
        {
            spellRadius = 1.2f,
            stunDuration = 1,
            JumpRadius = 1.2f,
            JumpCount = 4,
            primaryDamage = new() { absoluteDamage = 150, Timing = SpellTiming.Custom },
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 2,
                usesTickTimer = true,
                firstTickOffset = 0,
                tickTimerPeriod = 0.15f,
            },
        });
        Add(Generic_07_Shockwave, Rare, 5, Rectangle, new ShockwaveSpellSettings
        {
            projectileName = "Boulder",
            projectileSpeed = 8,
            projectileRadius = 1,
            fanOutStunDuration = 1.5f,
            primaryDamage = new() { absoluteDamage = 120 },
            durationSettings = SpellDurationSettings.Simple(5),
        });
        // The masks are flags, combined here so that units of both sides qualify. Most other
        // spells name one side or keep the default of their class.
        Add(Illusion_07_Clone, Epic, 4, SingleTarget, new CloneSpellSettings
        {
            targets = SettingsTargets.YourOwn | SettingsTargets.Enemy,
            affectedTargets = SettingsTargets.YourOwn | SettingsTargets.Enemy,
            HealthPercent = 0.5f,
            durationSettings = SpellDurationSettings.Simple(1.5f),
        });
        Add(Illusion_01_Polymorph, Rare, 3, SingleTarget, new PolymorphSpellSettings
        {
            isBuffSpell = true,
            creepSpellAnimation = Creep.SpellAnimationType.Illusion,
            MaxHealthDecrease = 0.5f,
            durationSettings = new() { hasDuration = true, totalDuration = 8, durationIsUpgradable = true },
        });
        // Has a radius, yet counts as a single target spell, because Add goes by the template.
        Add(Chaos_03_Fireball, Rare, 4, SingleTargetWithAOEHover, new FireballSpellSettings
        {
            spellRadius = 1,
            projectileName = "Fire",
            projectileSpeed = 7,
            primaryDamage = new() { absoluteDamage = 280, Timing = SpellTiming.Custom },
            durationSettings = SpellDurationSettings.Simple(4),
        });
        Add(Divine_13_BlessedWeapons, Rare, 3, SingleTarget, new BlessedWeaponsSpellSettings
        {
            targets = SettingsTargets.YourOwn,
            affectedTargets = SettingsTargets.YourOwn,
            isBuffSpell = true,
            attackIncrease = 15,
            durationSettings = SpellDurationSettings.Simple(10),
        });
        Add(Chaos_10_Jump, Rare, 4, SingleTargetLinked, new JumpSpellSettings
        {
            targets = SettingsTargets.YourOwn,
            spellRadius = 0.9f,
            stunDuration = 1,
            LiftTime = 0.4f,
            FlySpeed = 2.5f,
            MaxFlyDistance = 3,
            primaryDamage = new() { absoluteDamage = 170, Timing = SpellTiming.Custom },
            durationSettings = SpellDurationSettings.Simple(3),
        });
        Add(Spell_Tornado, Rare, 3, WholeLane, new TornadoSpellSettings
        {
            spellRadius = 6,
            invalidateOnEveryTick = true,
            Speed = 2,
            durationSettings = SpellDurationSettings.Simple(4),
        });
        // With targets 0, ScriptedBattle.Cast puts it in front of the player's castle instead of
        // looking for a unit.
        Add(Preparation, Epic, 2, AOECircle, new PreparationSpellSettings { targets = 0, ManaCostReduction = -4 });
        // The amount is in primaryDamage as for other spells; damageOrHeal makes it healing. Both
        // masks name the player's own units.
        Add(HealingWave, Common, 3, WholeLane, new HealingWaveSpellSettings
        {
            spellRadius = 6,
            targets = SettingsTargets.YourOwn,
            affectedTargets = SettingsTargets.YourOwn,
            primaryDamage = new() { absoluteDamage = 220, Timing = SpellTiming.Instant, damageOrHeal = DamageOrHeal.Heal },
            durationSettings = SpellDurationSettings.Simple(1.5f),
        });
        Add(Necromancy_20_Link, Rare, 3, SingleTargetLinked, new LinkSpellSettings
        {
            targets = SettingsTargets.YourOwn,
            isBuffSpell = true,
            spellRadius = 3,
            damageToLinkedCreepRatio = 0.5f,
            LinkPulseDuration = 0.2f,
            ThresholdDamageForAnimation = 20,
            durationSettings = new() { hasDuration = true, totalDuration = 12, durationIsUpgradable = true },
        });
        // The wall refers to a second spell by its type, to be applied when a target enters. That
        // record is in AddEffects; without it the lookup would give null.
        Add(Necromancy_04_WallOfPain, Epic, 4, Rectangle, new WallOfPainSpellSettings
        {
            invalidateOnEveryTick = true,
            length = 1,
            whenToApplyPassiveEnum = WhenToApplyPassiveEnum.OnTargetEnter,
            passiveSpellType = Necromancy_04_WallOfPain_Effect,
            durationSettings = SpellDurationSettings.Simple(6),
        });
        // Works like the wall with a second spell, but the trigger is a basic attack.
        Add(Necromancy_03_PoisonedWeapon, Rare, 3, SingleTarget, new PoisonedWeaponSpellSettings
        {
            targets = SettingsTargets.YourOwn,
            isBuffSpell = true,
            whenToApplyPassiveEnum = WhenToApplyPassiveEnum.OnBasicAttack,
            passiveSpellType = Necromancy_03_PoisonedWeapon_Effect,
            durationSettings = SpellDurationSettings.Simple(12),
        });
        // Written out instead of using Simple, because of the preparation time of 1.
        Add(Necromancy_17_Possession, Legendary, 6, SingleTarget, new PossessionSpellSettings
        {
            targets = SettingsTargets.YourOwn,
            projectileName = "Soul",
            projectileSpeed = 5,
            durationSettings = new() { hasDuration = true, totalDuration = 20, prepareCreepsDuration = 1 },
        });
        Add(Resurrection, Epic, 4, Resurrect, new ResurrectionSpellSettings
        {
            targets = SettingsTargets.YourOwn,
            affectedTargets = SettingsTargets.YourOwn,
            durationSettings = SpellDurationSettings.Simple(1.5f),
        });
        Add(Necromancy_08_Plague, Epic, 5, SingleTarget, new PlagueSpellSettings
        {
            outOfBodyDuration = 3,
            maxNumberOfVictims = 4,
            projectileName = "Soul",
            projectileSpeed = 4,
            primaryDamage = new() { absoluteDamage = 45, Timing = SpellTiming.Overtime },
            durationSettings = SpellDurationSettings.Simple(20),
        });
        Add(Necromancy_09_AcidPool, Common, 3, AOECircle, new AcidPoolSpellSettings
        {
            spellRadius = 1.2f,
            invalidateOnEveryTick = true,
            slowEffect = 0.5f,
            primaryDamage = new() { absoluteDamage = 25, Timing = SpellTiming.Overtime },
            durationSettings = SpellDurationSettings.Simple(6),
        });
        Add(Necromancy_06_CurseOfUndeath, Rare, 3, AOECircle, new CurseOfUndeathSpellSettings
        {
            spellRadius = 1.2f,
            isBuffSpell = true,
            Slowdown = 0.4f,
            spawnSkeletonOnCreepDied = true,
            spawnSkeletonDelay = 0.5f,
            durationSettings = SpellDurationSettings.Simple(8),
        });
        Add(Spell_Rage, Common, 3, WholeLane, new RageSpellSettings
        {
            spellRadius = 6,
            targets = SettingsTargets.YourOwn,
            affectedTargets = SettingsTargets.YourOwn,
            isBuffSpell = true,
            AttackBuff = 1,
            MovementSpeedBuff = 1,
            durationSettings = SpellDurationSettings.Simple(8),
        });
    }

    /// <summary>
    /// None of these is in a deck, so the test that every card is played doesn't cover them. The
    /// effects of the wall and of the poisoned weapon are named by passiveSpellType in AddSpells.
    /// </summary>
    private void AddEffects()
    {
        Add(CommonEffect_00_Stun, Common, 0, SingleTarget, new StunSpellSettings
        {
            targets = SettingsTargets.YourOwn | SettingsTargets.Enemy,
            affectedTargets = SettingsTargets.YourOwn | SettingsTargets.Enemy,
            isBuffSpell = true,
            stunCreeps = true,
            durationSettings = SpellDurationSettings.Simple(1),
        });
        Add(Deck_DrawNextCard, Common, 2, AOECircle, new DrawNextCardSpellSettings { targets = 0, AmountOfCards = 1 });
        Add(Deck_RecycleBin, Common, 0, AOECircle, new RecycleBinSpellSettings { targets = 0 });
        Add(Chaos_00_Ignite, Common, 2, SingleTarget, new IgniteSpellSettings
        {
            isBuffSpell = true,
            primaryDamage = new() { absoluteDamage = 35, Timing = SpellTiming.Overtime },
            durationSettings = SpellDurationSettings.Simple(4),
        });
        // Its duration of 25 is far longer than the 1.5 of the clone card.
        Add(Illusion_07_Clone_Effect, Epic, 0, SingleTarget, new CloneEffectSpellSettings
        {
            targets = SettingsTargets.YourOwn | SettingsTargets.Enemy,
            affectedTargets = SettingsTargets.YourOwn | SettingsTargets.Enemy,
            durationSettings = SpellDurationSettings.Simple(25),
        });
        // Uses percentDamage, a fraction, where the other damaging spells here have an absolute
        // amount. The duration equals that of the wall.
        Add(Necromancy_04_WallOfPain_Effect, Epic, 0, SingleTarget, new WallOfPainEffectSpellSettings
        {
            affectedTargets = SettingsTargets.YourOwn,
            isBuffSpell = true,
            primaryDamage = new() { percentDamage = 0.5f },
            durationSettings = SpellDurationSettings.Simple(6),
        });
        // Its duration of 5 is separate from the 12 of the card that refers to it.
        Add(Necromancy_03_PoisonedWeapon_Effect, Rare, 0, SingleTarget, new PoisonedWeaponEffectSpellSettings
        {
            isBuffSpell = true,
            primaryDamage = new() { absoluteDamage = 16, Timing = SpellTiming.Overtime },
            durationSettings = SpellDurationSettings.Simple(5),
        });
    }
}
