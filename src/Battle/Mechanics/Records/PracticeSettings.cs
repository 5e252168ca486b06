using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>The bot decks against which a player can practise.</summary>
public partial class PracticeSettings : BaseMechanicsSettings
{
    public List<PracticeOpponent> practiceOpponents = new();

    /// <summary>If set, practice battles always use an opponent from this record and the hard difficulty.</summary>
    public bool RiggedPracticeOpponent;

    /// <summary>A random enabled opponent, or null.</summary>
    public BattleParticipantInfo? BuildOpponent(int level, int experience) =>
        practiceOpponents.FindAll(opponent => opponent.Enabled).GetRandom()?.Build(level, experience);

    /// <summary>A random opponent with this kind of deck, whether enabled or not, or null.</summary>
    public BattleParticipantInfo? BuildOpponent(int level, int experience, MetaDeckType deckType) =>
        practiceOpponents.FindAll(opponent => opponent.DeckType == deckType).GetRandom()?.Build(level, experience);

    public BattleParticipantInfo BuildOpponentAt(int level, int experience, int index) =>
        practiceOpponents[Scalar.Clamp(index, 0, practiceOpponents.Count - 1)].Build(level, experience);
}

public class PracticeOpponent
{
    /// <summary>Only enabled opponents take part in the random choice.</summary>
    public bool Enabled;

    public MetaDeckType DeckType;
    public BotDifficulty Difficulty;
    public List<CardInDeck> BotDeck = new();

    /// <summary>Creates the opponent for a player with that level and experience.</summary>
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

        /// <summary>The draw priority of the card. Higher values are drawn first, 0 means no priority.</summary>
        public int RiggedDraw;

        /// <summary>Added to the player's level to get the bot's level.</summary>
        public int LevelBoost;
    }
}
