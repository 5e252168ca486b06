using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>Tells a player's quests what the player has done.</summary>
internal sealed class Quests
    : Feature, IListener<BattleSettled>, IListener<BattleLeft>, IListener<CardUpgraded>, IListener<LevelGained>
{
    /// <summary>A client learns of its first quests by the login alone.</summary>
    public override void Welcome(Player player) => new QuestBook(player).ContinueRigging();

    public override void MakeVeteran(Player player) => new QuestBook(player).EndRigging();

    public void Hear(BattleSettled settled)
    {
        if (settled.Battle.type != BattleType.Multiplayer)
            return;
        var book = new QuestBook(settled.Player);
        book.Advance(
            QuestEvent.BattleFinished(
                settled.HasWon, settled.Participant.wizard!.wizardType, settled.Opponent.wizard!.wizardType));
        settled.QuestProgress.ForEach(progress => book.Advance(progress));
    }

    /// <summary>No earlier: a client that has yet to see the end would add its own count on top.</summary>
    public void Hear(BattleLeft left)
    {
        if (left.Battle.type == BattleType.Multiplayer)
            new QuestBook(left.Player).Push();
    }

    public void Hear(CardUpgraded upgraded) => Tell(upgraded.Player, new QuestEvent(UserEventType.SpellUpgraded));

    public void Hear(LevelGained gained)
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
