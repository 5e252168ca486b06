using Gloamcraft.Battle;

namespace Gloamcraft.Models;

public partial class QuestModel
{
    /// <summary>An active quest. A claimed quest is no longer active.</summary>
    public sealed class QuestInfo : EventDispatcher
    {
        private int progress;

        public QuestInfo(Protocol.QuestInfo record)
        {
            Settings = Quest.ById(record.questId);
            Update(record);
        }

        public Quest Settings { get; }
        public int Progress => progress;

        /// <summary>The progress when the player last looked at the quests.</summary>
        public int LastSeenProgress { get; private set; }
        public bool Seen { get; private set; }
        public int Slot { get; private set; }

        public int Id => Settings.Id;
        public int Goal => Settings.Goal;
        public bool IsCompleted => Progress >= Goal;

        public override string ToString() => $"{Id} {Settings.QuestType} {Progress}/{Goal} Seen:{Seen}";

        internal void Update(Protocol.QuestInfo record)
        {
            progress = record.progress;
            LastSeenProgress = record.lastSeenProgress;
            Seen = record.seen;
            Slot = record.slot;
            Signal();
        }

        internal bool TriggerEvent(in QuestEvent happened)
        {
            if (!Settings.Advance(ref progress, happened))
                return false;
            Signal();
            return true;
        }

        internal void PutBack(int formerProgress)
        {
            if (progress == formerProgress)
                return;
            progress = formerProgress;
            Signal();
        }

        internal void MarkAsSeen()
        {
            Seen = true;
            LastSeenProgress = Progress;
        }

        private void Signal()
        {
            Instance.questsMarkedAsSeen = false;
            Dispatch(QuestProgressUpdated);
        }
    }
}
