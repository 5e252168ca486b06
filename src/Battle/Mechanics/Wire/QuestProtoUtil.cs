/*
 * Turns a quest and the conditions attached to it into protocol messages. The overload for Quest
 * is the entry point: it converts each delivery condition and event handler with the overloads
 * below, and both paths end in the ToProto method of QuestParameter. Rewards are attached only for
 * a RiggedQuest with RigReward set; otherwise that field stays null.
 */
using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>Converts the quest catalogue into protocol messages.</summary>
public static class QuestProtoUtil
{
    /// <param name="title">The title in the player's language, which only the client knows.</param>
    public static Protocol.QuestSettings.Quest ToProto(this Quest quest, string title) => new()
    {
        id = quest.Id,
        goal = quest.Goal,
        description = title,
        difficulty = quest.Difficulty.ToProto(),
        probability = quest.Probability,
        isRepeatable = quest.Repeatable,
        deliveryConditions = { quest.DelieveryConditions.Select(ToProto) },
        eventHandler = { quest.EventHandlers.Select(ToProto) },
        isRigged = quest is RiggedQuest,
        riggedRewards = quest is RiggedQuest { RigReward: true, Rewards: { } own } ? own.ToProto() : null,
    };

    public static Protocol.QuestSettings.QuestRewards ToProto(this QuestRewards rewards) =>
        new() { chest = rewards.Chest, gems = rewards.Gems, experience = rewards.XP, difficulty = rewards.Difficulty.ToProto() };

    public static RiggedQuestGroup ToProto(this RiggedQuestTiming batch) => new() { questIds = { batch.QuestIds } };

    public static Protocol.DeliveryCondition ToProto(this DeliveryCondition condition) =>
        new() { type = condition.Type, parameters = { condition.Parameters.Select(parameter => parameter.ToProto()) } };

    /// <summary>
    /// The event type is sent by its enum name, so renaming a member of UserEventType changes the
    /// message.
    /// </summary>
    public static Protocol.EventHandler ToProto(this QuestEventHandler handler) => new()
    {
        eventType = EnumUtil.NameOf(handler.Type),
        strategy = handler.Strategy,
        conditions = { handler.Conditions.Select(ToProto) },
    };

    public static Protocol.ParameterCondition ToProto(this ParameterCondition condition) =>
        new() { relation = condition.Relation, parameter = condition.Parameter.ToProto() };

    /// <summary>
    /// Serves quests and rewards alike. A number outside the named members becomes the undefined
    /// value; without the last arm the switch would throw.
    /// </summary>
    private static QuestDifficulty ToProto(this Difficulty difficulty) => difficulty switch
    {
        Difficulty.Easy => QuestDifficulty.EasyQuestDifficulty,
        Difficulty.Medium => QuestDifficulty.MediumQuestDifficulty,
        Difficulty.Hard => QuestDifficulty.HardQuestDifficulty,
        _ => QuestDifficulty.UndefinedQuestDifficulty,
    };
}
