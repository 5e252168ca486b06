namespace Gloamcraft.Battle;

// Records whose fields are still open. Whoever writes one gives it a file of its own and removes its line here.
[Shell] public partial class SpellProgressMechanicsSettings : SerializableSettings;
[Shell] public partial class LevelSettings : SerializableSettings;
[Shell] public partial class LiveEventSettings : SerializableSettings;
[Shell] public partial class BattleRewardSettings : SerializableSettings;
[Shell] public partial class GuildSettings : SerializableSettings;
[Shell] public partial class VipSettings : SerializableSettings;
[Shell] public partial class PriceMechanicsSettings : SerializableSettings;
[Shell] public partial class MatchMakingSettings : SerializableSettings;
[Shell] public partial class QuestSettings : SerializableSettings;
[Shell] public partial class FreeGiftSettings : SerializableSettings;
[Shell] public partial class TutorialSettings : SerializableSettings;
[Shell] public partial class ChestSettings : SerializableSettings;
[Shell] public partial class RegistrationSettings : SerializableSettings;
[Shell] public partial class EconomySettings : SerializableSettings;
[Shell] public partial class ArenaSettings : SerializableSettings;

[Shell]
public abstract partial class ChestContentSettings : SerializableSettings
{
    public ChestType ChestType;
}

[Shell] public partial class GeneralMechanicsSettings : BaseMechanicsSettings;
[Shell] public partial class CameraSettings : BaseMechanicsSettings;
[Shell] public partial class ProductionSettings : BaseMechanicsSettings;
[Shell] public partial class TestBattleSettings : BaseMechanicsSettings;
[Shell] public partial class ChatMechanicsSettings : BaseMechanicsSettings;
[Shell] public partial class BotsTestSettings : BaseMechanicsSettings;
[Shell] public partial class HintsSettings : BaseMechanicsSettings;
[Shell] public partial class PracticeSettings : BaseMechanicsSettings;
