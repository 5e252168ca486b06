namespace Gloamcraft.Battle;

/// <summary>Rules that all battles share, and general display settings.</summary>
public partial class GeneralBattleSettings : SerializableSettings
{
    public NFloat MeleeAttackRange;
    public NFloat AttackSpeed;
    public NFloat Upswing;
    public NFloat SpeedMultiplier;
    public NFloat RangedAttackMultiplier;
    public float LanePositions = 2;
    public float LaneOffset;

    /// <summary>The width of a lane as spell effects and previews show it.</summary>
    public float LaneWidth = 1;

    /// <summary>The distance between units of one group that enter side by side, and between their rows.</summary>
    public float MaxInLaneMinionDistance = 0.2f;

    public float GroupXOffset = 0.1f;
    public float SlideSpeed = 1;
    public float TopLaneMinionScale = 1.15f;
    public float MiddleLaneMinionScale = 1.075f;
    public float BottomLaneMinionScale = 1;
    public float CameraFOV;
    public Vector3 CameraTarget;
    public float CameraPitch;
    public float CameraDistance;

    /// <summary>The number of seconds between a cast and the tick for which it is scheduled.</summary>
    public NFloat SpellDelay = NFloat.One;

    public NFloat SpellDelayTutorial;

    /// <summary>When set, a bot's actions stay in the simulation and are not sent to the server.</summary>
    [NotStreamed] public bool BrainDeterministic = true;

    public bool DisableCreepCollisions;
    public float DeathSrinkAniationDelay = 0.4f;
    public float DeathSrinkMaxDuration = 0.3f;
    public bool EnableDamageTakenAnimation = true;
    public float DamageTakenAnimationDuration = 0.1f;
    public Color DamageTakenColor = Color.White;
    public Color CastleDamageTakenHealhtBarColor = Color.White;
    public float CastleDamageTakenAnimationDuration = 0.15f;
    public float CastleDamageTakenShakeAmount = 4;
    public float ManaCastBufferInSeconds = 1;
    public float SingleTargetSpellTargetRadius = 1.5f;
    public int TimeToShowOvertimeTimerSeconds = 20;
    public NFloat OvertimeStartTressholdSeconds = 240f;
    public NFloat OvertimeDamageDealPeriod = 1f;
    [NotStreamed] public List<OvertimeStage> OvertimeStages = new();
    [NotStreamed] public AnimationCurve? PullUpCardCurve;
    public float PullUpCardOffset;
    [NotStreamed] public AnimationCurve? AddCardAnimationCurve;
    [NotStreamed] public AnimationCurve? BurnCardAnimationCurve;

    public class OvertimeStage
    {
        /// <summary>The stage applies after this many whole seconds of overtime.</summary>
        public long StageStartTime;

        /// <summary>The share of a wizard's maximum health that each damage step removes.</summary>
        public float DamagePercentage;

        public NFloat DamagePercentageNFloat => DamagePercentage;
    }
}
