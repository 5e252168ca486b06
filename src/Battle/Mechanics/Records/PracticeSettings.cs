using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>The decks of bots that a player can practise against.</summary>
public partial class PracticeSettings : BaseMechanicsSettings
{
    public List<PracticeOpponent> practiceOpponents = new();

    /// <summary>Practice battles always use an opponent made here, and the hard brain.</summary>
    public bool RiggedPracticeOpponent;

    /// <summary>One of the enabled opponents, or none.</summary>
    public BattleParticipantInfo? BuildOpponent(int level, int experience) =>
        practiceOpponents.FindAll(opponent => opponent.Enabled).GetRandom()?.Build(level, experience);

    /// <summary>One of the opponents with such a deck, enabled or not.</summary>
    public BattleParticipantInfo? BuildOpponent(int level, int experience, MetaDeckType deckType) =>
        practiceOpponents.FindAll(opponent => opponent.DeckType == deckType).GetRandom()?.Build(level, experience);

    public BattleParticipantInfo BuildOpponentAt(int level, int experience, int index) =>
        practiceOpponents[Scalar.Clamp(index, 0, practiceOpponents.Count - 1)].Build(level, experience);
}

public class PracticeOpponent
{
    /// <summary>Takes part in the random pick.</summary>
    public bool Enabled;

    public MetaDeckType DeckType;
    public BotDifficulty Difficulty;
    public List<CardInDeck> BotDeck = new();

    /// <summary>The opponent for a player of that level and experience.</summary>
    public BattleParticipantInfo Build(int level, int experience)
    {
        var wizard = new UserWizardInfo { wizardType = WizardType.Paladin };
        foreach (var card in BotDeck)
        {
            var rarity = SpellTypeUtil.SpellSettings(card.Spell)!.Rarity;
            wizard.cards.Add(new UserCardInfo
            {
                spellType = (int)card.Spell,
                riggedDraw = card.RiggedDraw,
                level = RarityUtil.ConvertLevel(level + card.LevelBoost - 1, CardRarity.Common, rarity),
            });
        }

        return new BattleParticipantInfo
        {
            wizard = wizard,
            metaDeckType = DeckType,
            difficulty = Difficulty,
            userInfo = new UserInfo { experience = experience, level = level, name = BattleTexts.Get("bot_opponent_name") },
        };
    }

    public class CardInDeck
    {
        public SpellType Spell;

        /// <summary>0 for none; higher values are drawn first.</summary>
        public int RiggedDraw;

        /// <summary>Added to the player's level.</summary>
        public int LevelBoost;
    }
}
