namespace Gloamcraft.Battle.Tests;

/// <summary>
/// The records of the battle whose course is kept: the game's own as they once were. They stay as they are, however the
/// game is balanced.
/// </summary>
internal sealed class FixedMechanics : ResourceSettingsProvider
{
    private readonly Dictionary<string, BaseMechanicsSettings> records;

    public FixedMechanics() : this(new())
    {
    }

    private FixedMechanics(Dictionary<string, BaseMechanicsSettings> records) : base(records.GetValueOrDefault)
    {
        this.records = records;
        AddRules();
        AddUnits();
        AddUnitCards();
        AddSpells();
        AddEffects();
    }

    private void Add(string path, BaseMechanicsSettings record) => records[Root + path] = record;

    private void Add(UnitType type, CreepMechanicsSettings record) => Add(Path(UnitSettingsPath, type + "UnitSettings"), record);

    private void Add(SpellType type, SpellSettings record)
    {
        record.SpellType = type;
        Add(Path(SpellSettingsPath, type + "SpellSettings"), record);
    }

    private void AddRules()
    {
        Add(WizardMechanicsSettingsPath, new WizardMechanicsSettings());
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
        var rules = new OnlineMechanicsSettings
        {
            cardsInHandPlayer = 16,
            StartCardsInHand = 12,
            NextCardsStart = 3,
            wizardHP = 6000,
            OverrideCastleHp = true,
            MapSettings = new() { Width = 12, Height = 4, LanePositions = 1 },
        };
        for (var cap = 4; cap <= 12; cap++)
            rules.ManaSettings.Add(new() { ManaCap = cap, ManaPerSecond = 0.7f, ManaCapLifetime = 6 });
        Add(Path(BattleSettingsPath, "DefaultBattleSettings"), rules);
        Add(SpellUpgradeSettingsPath, new SpellUpgradeSettings
        {
            DurationUpgradePerRank = 0.1f,
            Common = Upgrades(12),
            Rare = Upgrades(10),
            Epic = Upgrades(8),
            Legendary = Upgrades(6),
        });
    }

    // Two small upgrades lead to each new level.
    private static SpellUpgradeTable Upgrades(int levels)
    {
        var table = new SpellUpgradeTable();
        for (var step = 1; step <= levels * 3; step++)
            table.Levels.Add(new() { IsUpgrade = step % 3 == 0 });
        return table;
    }

    private void AddUnits()
    {
        Add(UnitType.Wizard, new CreepMechanicsSettings
        {
            UnitType = UnitType.Wizard,
            sizeRadius = 0.5f,
            maxHealth = 12000,
            walkSpeed = 0,
            AttackSettings = new() { StrategyType = AttackStrategyType.DontAttack, attackDamage = 0 }
        });
        Add(UnitType.Melee, new CreepMechanicsSettings
        {
            UnitType = UnitType.Melee,
            sizeRadius = 0.3f,
            maxHealth = 250,
            walkSpeed = 6,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 24 }
        });
        Add(UnitType.Ranged, new CreepMechanicsSettings
        {
            UnitType = UnitType.Ranged,
            sizeRadius = 0.25f,
            maxHealth = 120,
            walkSpeed = 6,
            AttackSettings = new()
            {
                StrategyType = AttackStrategyType.Range,
                attackDamage = 21,
                AttackRange = 3,
                projectileName = "Arrow"
            }
        });
        Add(UnitType.SkeletonSwordsman, new SkeletonSwordsmanUnitSettings
        {
            UnitType = UnitType.SkeletonSwordsman,
            sizeRadius = 0.2f,
            maxHealth = 55,
            walkSpeed = 7,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 10 }
        });
        Add(UnitType.Illusionist, new CreepMechanicsSettings
        {
            UnitType = UnitType.Illusionist,
            sizeRadius = 0.3f,
            maxHealth = 300,
            walkSpeed = 5,
            AttackSettings = new()
            {
                StrategyType = AttackStrategyType.Range,
                attackDamage = 55,
                AttackRange = 3,
                projectileName = "Spark"
            }
        });
        Add(UnitType.ShapeShifter, new CreepMechanicsSettings
        {
            UnitType = UnitType.ShapeShifter,
            sizeRadius = 0.3f,
            maxHealth = 260,
            walkSpeed = 5,
            HasSpawnAction = true,
            SpecialMoveDuration = 0.6f,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 26 }
        });
        Add(UnitType.Highlander, new CreepMechanicsSettings
        {
            UnitType = UnitType.Highlander,
            sizeRadius = 0.5f,
            maxHealth = 1240,
            walkSpeed = 5,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 118 },
            CreepStats = { new() { Key = LevelUpDiffKey.MaxAttackDecrease, Value = 0.8f,
            Type = CreepMechanicsSettings.CreepStatType.Percent }, new() { Key = LevelUpDiffKey.MaxSizeDecrease, Value = 0.3f,
            Type = CreepMechanicsSettings.CreepStatType.Percent } }
        });
        Add(UnitType.Necromancer, new CreepMechanicsSettings
        {
            UnitType = UnitType.Necromancer,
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
                projectileName = "Soul"
            }
        });
        Add(UnitType.Bane, new BaneMinionSettings
        {
            UnitType = UnitType.Bane,
            sizeRadius = 0.4f,
            maxHealth = 835,
            walkSpeed = 5,
            ManaCostIncrement = 1,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 72 }
        });
        Add(UnitType.Magic, new CreepMechanicsSettings
        {
            UnitType = UnitType.Magic,
            sizeRadius = 0.35f,
            maxHealth = 620,
            walkSpeed = 6,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 48 },
            CreepStats = { new() { Key = LevelUpDiffKey.DamageIncresePerUnit, Value = 16, IsUpgradable = true },
            new() { Key = LevelUpDiffKey.HealthIncreasePerUnit, Value = 120, IsUpgradable = true },
            new() { Key = LevelUpDiffKey.ScaleModifier, Value = 0.03f, Type = CreepMechanicsSettings.CreepStatType.Percent } }
        });
        Add(UnitType.Catapult, new CreepMechanicsSettings
        {
            UnitType = UnitType.Catapult,
            sizeRadius = 0.5f,
            maxHealth = 635,
            walkSpeed = 3,
            AttackSettings = new()
            {
                StrategyType = AttackStrategyType.Range,
                attackDamage = 172,
                AttackRange = 5,
                projectileName = "Boulder",
                projectileFlySpeed = 6
            }
        });
        Add(UnitType.Vampir, new CreepMechanicsSettings
        {
            UnitType = UnitType.Vampir,
            sizeRadius = 0.35f,
            maxHealth = 760,
            walkSpeed = 7,
            AttackSettings = new() { StrategyType = AttackStrategyType.Melee, attackDamage = 104 },
            CreepStats = { new() { Key = LevelUpDiffKey.LifeHealPercentage, Value = 0.5f,
            Type = CreepMechanicsSettings.CreepStatType.Percent } }
        });
    }

    private void AddUnitCards()
    {
        Add(SpellType.SpawnUnit_Warrior, new SpawnUnitSpellSettings
        {
            Rarity = CardRarity.Common,
            castingTemplate = CastingTemplateType.SpawnUnit,
            manaCost = 3,
            targets = 0,
            UnitType = UnitType.Melee,
            durationSettings = new()
        });
        Add(SpellType.SpawnUnit_Archer, new SpawnUnitSpellSettings
        {
            Rarity = CardRarity.Common,
            castingTemplate = CastingTemplateType.SpawnUnit,
            manaCost = 3,
            targets = 0,
            UnitType = UnitType.Ranged,
            durationSettings = new()
        });
        Add(SpellType.SpawnUnit_Illusionist, new SpawnUnitSpellSettings
        {
            Rarity = CardRarity.Epic,
            castingTemplate = CastingTemplateType.SpawnUnit,
            manaCost = 5,
            targets = 0,
            UnitType = UnitType.Illusionist,
            SpawnInEveryLane = true,
            durationSettings = new()
        });
        Add(SpellType.SpawnUnit_ShapeShifter, new SpawnShapeShifterSpellSettings
        {
            Rarity = CardRarity.Epic,
            castingTemplate = CastingTemplateType.SpawnUnit,
            manaCost = 3,
            targets = 0,
            UnitType = UnitType.ShapeShifter,
            durationSettings = new()
        });
        Add(SpellType.SpawnUnit_Highlander, new SpawnUnitSpellSettings
        {
            Rarity = CardRarity.Epic,
            castingTemplate = CastingTemplateType.SpawnUnit,
            manaCost = 8,
            targets = 0,
            UnitType = UnitType.Highlander,
            durationSettings = new()
        });
        Add(SpellType.SpawnUnit_SkeletonSwarm, new SpawnUnitSpellSettings
        {
            Rarity = CardRarity.Rare,
            castingTemplate = CastingTemplateType.SpawnUnit,
            manaCost = 5,
            targets = 0,
            UnitType = UnitType.SkeletonSwordsman,
            CountPerLane = 8,
            durationSettings = new()
        });
        Add(SpellType.SpawnUnit_Necromancer, new SpawnUnitSpellSettings
        {
            Rarity = CardRarity.Legendary,
            castingTemplate = CastingTemplateType.SpawnUnit,
            manaCost = 7,
            targets = 0,
            UnitType = UnitType.Necromancer,
            durationSettings = new()
        });
        Add(SpellType.SpawnUnit_Bane, new SpawnUnitSpellSettings
        {
            Rarity = CardRarity.Epic,
            castingTemplate = CastingTemplateType.SpawnUnit,
            manaCost = 4,
            targets = 0,
            UnitType = UnitType.Bane,
            durationSettings = new()
        });
        Add(SpellType.SpawnUnit_Magic, new SpawnUnitSpellSettings
        {
            Rarity = CardRarity.Legendary,
            castingTemplate = CastingTemplateType.SpawnUnit,
            manaCost = 8,
            targets = 0,
            UnitType = UnitType.Magic,
            durationSettings = new()
        });
        Add(SpellType.SpawnUnit_Catapult, new SpawnUnitSpellSettings
        {
            Rarity = CardRarity.Epic,
            castingTemplate = CastingTemplateType.SpawnUnit,
            manaCost = 7,
            targets = 0,
            UnitType = UnitType.Catapult,
            durationSettings = new()
        });
        Add(SpellType.SpawnUnit_Vampir, new SpawnUnitSpellSettings
        {
            Rarity = CardRarity.Legendary,
            castingTemplate = CastingTemplateType.SpawnUnit,
            manaCost = 8,
            targets = 0,
            UnitType = UnitType.Vampir,
            durationSettings = new()
        });
    }

    private void AddSpells()
    {
        Add(SpellType.Freeze, new FreezeSpellSettings
        {
            Rarity = CardRarity.Rare,
            manaCost = 4,
            castingTemplate = CastingTemplateType.WholeLane,
            spellRadius = 6,
            targets = SettingsTargets.Enemy,
            isBuffSpell = true,
            stunCreeps = true,
            creepSpellAnimation = Creep.SpellAnimationType.Freeze,
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 4.5f,
                durationIsUpgradable = true
            }
        });
        Add(SpellType.LavaRift, new LavaRiftSpellSettings
        {
            Rarity = CardRarity.Common,
            manaCost = 4,
            castingTemplate = CastingTemplateType.AOECircle,
            spellRadius = 1,
            targets = SettingsTargets.Enemy,
            primaryDamage = new() { absoluteDamage = 180, Timing = SpellTiming.Instant },
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 1.5f
            }
        });
        Add(SpellType.Generic_06_ChainLightning, new ChainLightningSpellSettings
        {
            Rarity = CardRarity.Rare,
            manaCost = 4,
            castingTemplate = CastingTemplateType.SingleTargetLinked,
            isSingleTargetSpell = true,
            targets = SettingsTargets.Enemy,
            spellRadius = 1.2f,
            stunDuration = 1,
            JumpRadius = 1.2f,
            JumpCount = 4,
            primaryDamage = new()
            {
                absoluteDamage = 150,
                Timing = SpellTiming.Custom
            },
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 2,
                usesTickTimer = true,
                firstTickOffset = 0,
                tickTimerPeriod = 0.15f
            }
        });
        Add(SpellType.Generic_07_Shockwave, new ShockwaveSpellSettings
        {
            Rarity = CardRarity.Rare,
            manaCost = 5,
            castingTemplate = CastingTemplateType.Rectangle,
            targets = SettingsTargets.Enemy,
            projectileName = "Boulder",
            projectileSpeed = 8,
            projectileRadius = 1,
            fanOutStunDuration = 1.5f,
            primaryDamage = new() { absoluteDamage = 120 },
            durationSettings = new() { hasDuration = true, totalDuration = 5 }
        });
        Add(SpellType.Illusion_07_Clone, new CloneSpellSettings
        {
            Rarity = CardRarity.Epic,
            manaCost = 4,
            castingTemplate = CastingTemplateType.SingleTarget,
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn | SettingsTargets.Enemy,
            affectedTargets = SettingsTargets.YourOwn | SettingsTargets.Enemy,
            HealthPercent = 0.5f,
            durationSettings = new() { hasDuration = true, totalDuration = 1.5f }
        });
        Add(SpellType.Illusion_01_Polymorph, new PolymorphSpellSettings
        {
            Rarity = CardRarity.Rare,
            manaCost = 3,
            castingTemplate = CastingTemplateType.SingleTarget,
            isSingleTargetSpell = true,
            targets = SettingsTargets.Enemy,
            isBuffSpell = true,
            creepSpellAnimation = Creep.SpellAnimationType.Illusion,
            MaxHealthDecrease = 0.5f,
            durationSettings = new() { hasDuration = true, totalDuration = 8, durationIsUpgradable = true }
        });
        Add(SpellType.Chaos_03_Fireball, new FireballSpellSettings
        {
            Rarity = CardRarity.Rare,
            manaCost = 4,
            castingTemplate = CastingTemplateType.SingleTargetWithAOEHover,
            isSingleTargetSpell = true,
            targets = SettingsTargets.Enemy,
            spellRadius = 1,
            projectileName = "Fire",
            projectileSpeed = 7,
            primaryDamage = new()
            {
                absoluteDamage = 280,
                Timing = SpellTiming.Custom
            },
            durationSettings = new() { hasDuration = true, totalDuration = 4 }
        });
        Add(SpellType.Divine_13_BlessedWeapons, new BlessedWeaponsSpellSettings
        {
            Rarity = CardRarity.Rare,
            manaCost = 3,
            castingTemplate = CastingTemplateType.SingleTarget,
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn,
            affectedTargets = SettingsTargets.YourOwn,
            isBuffSpell = true,
            attackIncrease = 15,
            durationSettings = new() { hasDuration = true, totalDuration = 10 }
        });
        Add(SpellType.Chaos_10_Jump, new JumpSpellSettings
        {
            Rarity = CardRarity.Rare,
            manaCost = 4,
            castingTemplate = CastingTemplateType.SingleTargetLinked,
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn,
            spellRadius = 0.9f,
            stunDuration = 1,
            LiftTime = 0.4f,
            FlySpeed = 2.5f,
            MaxFlyDistance = 3,
            primaryDamage = new() { absoluteDamage = 170, Timing = SpellTiming.Custom },
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 3
            }
        });
        Add(SpellType.Spell_Tornado, new TornadoSpellSettings
        {
            Rarity = CardRarity.Rare,
            manaCost = 3,
            castingTemplate = CastingTemplateType.WholeLane,
            spellRadius = 6,
            targets = SettingsTargets.Enemy,
            invalidateOnEveryTick = true,
            Speed = 2,
            durationSettings = new() { hasDuration = true, totalDuration = 4 }
        });
        Add(SpellType.Preparation, new PreparationSpellSettings
        {
            Rarity = CardRarity.Epic,
            manaCost = 2,
            castingTemplate = CastingTemplateType.AOECircle,
            targets = 0,
            ManaCostReduction = -4,
            durationSettings = new()
        });
        Add(SpellType.HealingWave, new HealingWaveSpellSettings
        {
            Rarity = CardRarity.Common,
            manaCost = 3,
            castingTemplate = CastingTemplateType.WholeLane,
            spellRadius = 6,
            targets = SettingsTargets.YourOwn,
            affectedTargets = SettingsTargets.YourOwn,
            primaryDamage = new()
            {
                absoluteDamage = 220,
                Timing = SpellTiming.Instant,
                damageOrHeal = DamageOrHeal.Heal
            },
            durationSettings = new() { hasDuration = true, totalDuration = 1.5f }
        });
        Add(SpellType.Necromancy_20_Link, new LinkSpellSettings
        {
            Rarity = CardRarity.Rare,
            manaCost = 3,
            castingTemplate = CastingTemplateType.SingleTargetLinked,
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn,
            affectedTargets = SettingsTargets.Enemy,
            isBuffSpell = true,
            spellRadius = 3,
            damageToLinkedCreepRatio = 0.5f,
            LinkPulseDuration = 0.2f,
            ThresholdDamageForAnimation = 20,
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 12,
                durationIsUpgradable = true
            }
        });
        Add(SpellType.Necromancy_04_WallOfPain, new WallOfPainSpellSettings
        {
            Rarity = CardRarity.Epic,
            manaCost = 4,
            castingTemplate = CastingTemplateType.Rectangle,
            targets = SettingsTargets.Enemy,
            invalidateOnEveryTick = true,
            length = 1,
            whenToApplyPassiveEnum = WhenToApplyPassiveEnum.OnTargetEnter,
            passiveSpellType = SpellType.Necromancy_04_WallOfPain_Effect,
            durationSettings = new() { hasDuration = true, totalDuration = 6 }
        });
        Add(SpellType.Necromancy_03_PoisonedWeapon, new PoisonedWeaponSpellSettings
        {
            Rarity = CardRarity.Rare,
            manaCost = 3,
            castingTemplate = CastingTemplateType.SingleTarget,
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn,
            affectedTargets = SettingsTargets.Enemy,
            isBuffSpell = true,
            whenToApplyPassiveEnum = WhenToApplyPassiveEnum.OnBasicAttack,
            passiveSpellType = SpellType.Necromancy_03_PoisonedWeapon_Effect,
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 12
            }
        });
        Add(SpellType.Necromancy_17_Possession, new PossessionSpellSettings
        {
            Rarity = CardRarity.Legendary,
            manaCost = 6,
            castingTemplate = CastingTemplateType.SingleTarget,
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn,
            affectedTargets = SettingsTargets.Enemy,
            projectileName = "Soul",
            projectileSpeed = 5,
            durationSettings = new() { hasDuration = true, totalDuration = 20, prepareCreepsDuration = 1 }
        });
        Add(SpellType.Resurrection, new ResurrectionSpellSettings
        {
            Rarity = CardRarity.Epic,
            manaCost = 4,
            castingTemplate = CastingTemplateType.Resurrect,
            targets = SettingsTargets.YourOwn,
            affectedTargets = SettingsTargets.YourOwn,
            durationSettings = new() { hasDuration = true, totalDuration = 1.5f }
        });
        Add(SpellType.Necromancy_08_Plague, new PlagueSpellSettings
        {
            Rarity = CardRarity.Epic,
            manaCost = 5,
            castingTemplate = CastingTemplateType.SingleTarget,
            isSingleTargetSpell = true,
            targets = SettingsTargets.Enemy,
            outOfBodyDuration = 3,
            maxNumberOfVictims = 4,
            projectileName = "Soul",
            projectileSpeed = 4,
            primaryDamage = new() { absoluteDamage = 45, Timing = SpellTiming.Overtime },
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 20
            }
        });
        Add(SpellType.Necromancy_09_AcidPool, new AcidPoolSpellSettings
        {
            Rarity = CardRarity.Common,
            manaCost = 3,
            castingTemplate = CastingTemplateType.AOECircle,
            spellRadius = 1.2f,
            targets = SettingsTargets.Enemy,
            invalidateOnEveryTick = true,
            slowEffect = 0.5f,
            primaryDamage = new()
            {
                absoluteDamage = 25,
                Timing = SpellTiming.Overtime
            },
            durationSettings = new() { hasDuration = true, totalDuration = 6 }
        });
        Add(SpellType.Necromancy_06_CurseOfUndeath, new CurseOfUndeathSpellSettings
        {
            Rarity = CardRarity.Rare,
            manaCost = 3,
            castingTemplate = CastingTemplateType.AOECircle,
            spellRadius = 1.2f,
            targets = SettingsTargets.Enemy,
            isBuffSpell = true,
            Slowdown = 0.4f,
            spawnSkeletonOnCreepDied = true,
            spawnSkeletonDelay = 0.5f,
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 8
            }
        });
        Add(SpellType.Spell_Rage, new RageSpellSettings
        {
            Rarity = CardRarity.Common,
            manaCost = 3,
            castingTemplate = CastingTemplateType.WholeLane,
            spellRadius = 6,
            targets = SettingsTargets.YourOwn,
            affectedTargets = SettingsTargets.YourOwn,
            isBuffSpell = true,
            AttackBuff = 1,
            MovementSpeedBuff = 1,
            durationSettings = new() { hasDuration = true, totalDuration = 8 }
        });
    }

    private void AddEffects()
    {
        Add(SpellType.CommonEffect_00_Stun, new StunSpellSettings
        {
            Rarity = CardRarity.Common,
            manaCost = 0,
            castingTemplate = CastingTemplateType.SingleTarget,
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn | SettingsTargets.Enemy,
            affectedTargets = SettingsTargets.YourOwn | SettingsTargets.Enemy,
            isBuffSpell = true,
            stunCreeps = true,
            durationSettings = new() { hasDuration = true, totalDuration = 1 }
        });
        Add(SpellType.Deck_DrawNextCard, new DrawNextCardSpellSettings
        {
            Rarity = CardRarity.Common,
            manaCost = 2,
            castingTemplate = CastingTemplateType.AOECircle,
            targets = 0,
            AmountOfCards = 1,
            durationSettings = new()
        });
        Add(SpellType.Deck_RecycleBin, new RecycleBinSpellSettings
        {
            Rarity = CardRarity.Common,
            manaCost = 0,
            castingTemplate = CastingTemplateType.AOECircle,
            targets = 0,
            durationSettings = new()
        });
        Add(SpellType.Chaos_00_Ignite, new IgniteSpellSettings
        {
            Rarity = CardRarity.Common,
            manaCost = 2,
            castingTemplate = CastingTemplateType.SingleTarget,
            isSingleTargetSpell = true,
            targets = SettingsTargets.Enemy,
            isBuffSpell = true,
            primaryDamage = new() { absoluteDamage = 35, Timing = SpellTiming.Overtime },
            durationSettings = new() { hasDuration = true, totalDuration = 4 }
        });
        Add(SpellType.Illusion_07_Clone_Effect, new CloneEffectSpellSettings
        {
            Rarity = CardRarity.Epic,
            manaCost = 0,
            castingTemplate = CastingTemplateType.SingleTarget,
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn | SettingsTargets.Enemy,
            affectedTargets = SettingsTargets.YourOwn | SettingsTargets.Enemy,
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 25
            }
        });
        Add(SpellType.Necromancy_04_WallOfPain_Effect, new WallOfPainEffectSpellSettings
        {
            Rarity = CardRarity.Epic,
            manaCost = 0,
            castingTemplate = CastingTemplateType.SingleTarget,
            isSingleTargetSpell = true,
            targets = SettingsTargets.Enemy,
            affectedTargets = SettingsTargets.YourOwn,
            isBuffSpell = true,
            primaryDamage = new() { percentDamage = 0.5f },
            durationSettings = new() { hasDuration = true, totalDuration = 6 }
        });
        Add(SpellType.Necromancy_03_PoisonedWeapon_Effect, new PoisonedWeaponEffectSpellSettings
        {
            Rarity = CardRarity.Rare,
            manaCost = 0,
            castingTemplate = CastingTemplateType.SingleTarget,
            isSingleTargetSpell = true,
            targets = SettingsTargets.Enemy,
            isBuffSpell = true,
            primaryDamage = new()
            {
                absoluteDamage = 16,
                Timing = SpellTiming.Overtime
            },
            durationSettings = new() { hasDuration = true, totalDuration = 5 }
        });
    }
}
