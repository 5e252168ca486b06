using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Models;

/// <summary>Client-only information about quests: texts, pictures and the player's own data.</summary>
public static class QuestExtensions
{
    private static readonly UnitMask[] MasksInKeys =
        [UnitMask.OnlyBuffed, UnitMask.OnlyMine, UnitMask.OnlyEnemy, UnitMask.OnlyCharging, UnitMask.OnlyUndead];

    extension(Quest quest)
    {
        /// <summary>The key contains the type and every filter that is set. A goal of 1 can have its own text.</summary>
        public string TitleKey
        {
            get
            {
                Enum[] filters = [quest.Spell, quest.SourceSpell, quest.Spellcaster, quest.Unit,
                    .. MasksInKeys.Select(mask => quest.UnitMask & mask)];
                var key = string.Join(
                    '_', [$"quest_title_{quest.QuestType}", .. filters.Where(filter => filter.ToString("D") != "0")]);
                return quest.Goal == 1 && !string.IsNullOrWhiteSpace(NLocalization.Get(key + "_one", failSafe: ""))
                    ? key + "_one" : key;
            }
        }

        public string Title => NLocalization.Get(quest.TitleKey, [quest.Goal.ToAmountString()], failSafe: quest.TitleKey);

        public Protocol.QuestSettings.Quest ToProto() => quest.ToProto(quest.Title);

        public string TexturePath => $"UITextures/Quests/Backgrounds/Quest_{quest.TextureId}";

        public Texture? Texture => NResources.Load<Texture>(quest.TexturePath);

        public Texture? ChestTexture => NResources.Load<Texture>($"UITextures/Quests/ui_quests_chest_{quest.Difficulty}");
    }

    public static void UpdateQuest(this QuestEvent happened, bool sendToServer) =>
        QuestModel.Instance.TriggerUserEvent(happened, sendToServer);
}
