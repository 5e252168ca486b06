using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>Reports the player's actions to the player's quests.</summary>
[StoredAs("Quests")]
internal sealed class Quests
    : Feature, IListener<BattleSettled>, IListener<BattleLeft>, IListener<CardUpgraded>, IListener<LevelGained>
{
    /// <summary>Gives out the first quests. Nothing is pushed, because the client gets them with the login.</summary>
    public override void Initialize(Player player) => new QuestBook(player).ContinueRigging();

    public override void MakeVeteran(Player player) => new QuestBook(player).EndRigging();

    public void Handle(BattleSettled settled)
    {
        if (settled.Battle.type != BattleType.Multiplayer)
            return;
        var book = new QuestBook(settled.Player);
        book.Advance(
            QuestEvent.BattleFinished(
                settled.HasWon, settled.Participant.wizard!.wizardType, settled.Opponent.wizard!.wizardType));
        settled.QuestProgress.ForEach(progress => book.Advance(progress));
    }

    /// <summary>
    /// Pushes the progress only after the client has left the battle. Before that, the client would add its own count of the same
    /// battle.
    /// </summary>
    public void Handle(BattleLeft left)
    {
        if (left.Battle.type == BattleType.Multiplayer)
            new QuestBook(left.Player).Push();
    }

    public void Handle(CardUpgraded upgraded) => Tell(upgraded.Player, new QuestEvent(UserEventType.SpellUpgraded));

    public void Handle(LevelGained gained)
    {
        var player = gained.Player;
        foreach (var wizard in player.State.wizards)
        {
            var level = player.Transaction.Mechanics.WizardMechanicsSettings?.GetWizard(wizard.wizardType)?.UnlockedOnLevel;
            if (gained.FormerLevel < level && level <= player.Info.level)
                Tell(player, QuestEvent.CharacterUnlocked(wizard.wizardType));
        }
    }

    public static void Tell(Player player, QuestEvent happened)
    {
        var book = new QuestBook(player);
        if (book.Advance(happened))
            book.Push();
    }
}
