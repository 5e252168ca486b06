using Gloamcraft.Battle;

namespace Gloamcraft.Models;

// Battle events with key-value parameters. Ids and keys are defined by the analytics server.
public abstract partial class AnalyticsZlTracker
{
    /// <summary>
    /// False during a replay, and while a rejoined battle catches up, because those events have already been reported.
    /// </summary>
    private static bool TracksBattle => AnalyticsEnabled && IBattleModel.Instance.ShouldTrackEvents;

    /// <summary>Reports one side of a practice battle and each card of its deck.</summary>
    public static void PracticeBattleStart(BattleInitializationData battle, PlayerInitializationData player, bool isForBot)
    {
        TrackGameEvent(7001, BattleId(battle.Id), GameType(battle), LevelOf(player), WizardOf(player), IsBot(isForBot));
        foreach (var card in player.Wizard?.CardsReadonly ?? [])
            TrackGameEvent(7002, BattleId(battle.Id), SpellOf(card.SpellType), Number("spellLevel", card.Level));
    }

    public static void PracticeBattleEnd(BattleInitializationData battle, CreepOwner winner, long battleTimeMillis) =>
        TrackGameEvent(
            7003, BattleId(battle.Id), GameType(battle), LevelOf(battle.LeftPlayer!), WizardOf(battle.LeftPlayer!), IsBot(false),
            new("won", winner == CreepOwner.LeftPlayer ? "true" : "false"), BattleTime(battleTimeMillis));

    public static void StartPvPBattle(BattleInitializationData battle) => TrackGameEvent(
        7011, BattleId(battle.Id), Number("left_player_user_id", battle.LeftPlayer?.UserInfo?.UserId ?? 0),
        Number("right_player_user_id", battle.RightPlayer?.UserInfo?.UserId ?? 0));

    public static void ReplayBattleStart(string battleId) => TrackGameEvent(7015, BattleId(battleId));

    public static void ReplayBattleEnd(string battleId, long battleTimeMillis) =>
        TrackGameEvent(7016, BattleId(battleId), BattleTime(battleTimeMillis));

    public static void GeneratedBot(
        string battleId, string behaviourTreeType, string laneBehaviour, string spawnerBehaviour, string? brainType) =>
        TrackGameEvent(
            8008, BattleId(battleId), new("BehaviourTreeType", behaviourTreeType), new("LaneBehaviour", laneBehaviour),
            new("SpawnerBehaviour", spawnerBehaviour), new("BrainType", brainType));

    /// <summary>Reports that the battle had to wait for ticks.</summary>
    public static void Lag() => TrackIfEnabled(6000, ErrorEventType);

    public static void DestroyTower(BattleTracker battle, Creep tower)
    {
        if (TracksBattle)
        {
            TrackGameEvent(
                8000, BattleId(battle.BattleId), BattleTime(battle.BattleTime), Number("ownerId", battle.GetUserId(tower)),
                new("position", tower.Position.y < NFloat.Zero ? "up" : "down"), Coordinate("x", tower.Position.x),
                Coordinate("y", tower.Position.y));
        }
    }

    public static void SpellApplied(BattleTracker battle, Creep unit, Spell spell)
    {
        if (TracksBattle)
        {
            TrackGameEvent(
                8005, BattleId(battle.BattleId), BattleTime(battle.BattleTime), Number("unitId", unit.InstanceId),
                Coordinate("x", unit.Position.x), Coordinate("y", unit.Position.y), SpellOf(spell.SpellType),
                Number("spellCastTime", spell.CastTimeMillis), Number("spellId", spell.InstanceId));
        }
    }

    public static void SpellCast(BattleTracker battle, CardInfo card, Spell spell)
    {
        if (TracksBattle)
        {
            TrackGameEvent(
                8007, BattleId(battle.BattleId), BattleTime(battle.BattleTime), SpellOf(spell.SpellType),
                Coordinate("x", spell.CastPosition.x), Coordinate("y", spell.CastPosition.y),
                Number("ownerId", battle.GetUserId(card.Owner)), Number("manaAmount", card.ManaCost),
                Number("spellCastTime", spell.CastTimeMillis), Number("spellId", spell.InstanceId),
                Number("cardIndex", card.Index));
        }
    }

    private static EventParam Coordinate(string key, NFloat value) => Fraction(key, (float)value, "G15");

    private static EventParam BattleId(string id) => new("battleId", id);

    private static EventParam BattleTime(long milliseconds) => Number("battleTime", milliseconds);

    private static EventParam GameType(BattleInitializationData battle) => new("gameType", EnumUtil.NameOf(battle.GameType));

    private static EventParam LevelOf(PlayerInitializationData player) => Number("level", player.UserInfo?.Level ?? 0);

    private static EventParam WizardOf(PlayerInitializationData player) => new("wizard", EnumUtil.NameOf(player.WizardType));

    private static EventParam IsBot(bool isBot) => Flag("playerIsBot", isBot);

    private static EventParam SpellOf(SpellType spell) => new("spell", spell.ToStringLookup());
}
