using UserCardInfo = Gloamcraft.Protocol.UserCardInfo;

namespace Gloamcraft.Battle;

/// <summary>A card that a player owns. Methods that need the wallet are in the client's card model.</summary>
public partial class SpellDefinition(SpellType spellType, int level, int subLevel, int count = 0, bool isNew = false)
{
    [Streamed] protected SpellType spellType = spellType;

    /// <summary>Counted from 0. Players see this value plus 1.</summary>
    protected int level = level;

    protected int subLevel = subLevel;
    protected int count = count;
    public bool IsNew = isNew;
    public bool IsTemporaryForLiveEvent;

    /// <summary>The draw priority of the card. Higher values are drawn first in a battle, 0 means no priority.</summary>
    public int RiggedDraw;

    /// <summary>Used when decks are loaded from records.</summary>
    public SpellDefinition()
        : this(SpellType.Undefined, 0, 0)
    {
    }

    public SpellDefinition(UserCardInfo card)
        : this((SpellType)card.spellType, card.level, card.subLevel, card.count, card.isNew) =>
        RiggedDraw = card.riggedDraw;

    public SpellType SpellType => spellType;
    public int Level => level;
    public int SubLevel => subLevel;

    /// <summary>The spare copies that count towards the next upgrade.</summary>
    public int Count => count;
    public int DisplayedLevel => level + 1;
    public string LevelToString => DisplayedLevel.ToString(System.Globalization.CultureInfo.InvariantCulture);
    public LevelInfo LevelInfo => new(level, subLevel, spellType);
    public SpellSettings? SpellSettings => SpellTypeUtil.SpellSettings(spellType, LevelInfo);
    public CardRarity Rarity => SpellSettings!.Rarity;

    /// <summary>Creates a card that a live event lends to the player for its deck.</summary>
    public static SpellDefinition TemporaryForLiveEvent(SpellType spell) => new(spell, 0, 0) { IsTemporaryForLiveEvent = true };

    /// <summary>The copy is neither lent nor has a draw priority.</summary>
    public SpellDefinition Clone() => new(spellType, level, subLevel, count, IsNew);

    /// <summary>The result has no sub-level and no draw priority.</summary>
    public UserCardInfo ToUserCard() => new() { spellType = (int)spellType, level = level, count = count, isNew = IsNew };

    public virtual void AddCard(int count) => this.count += NotNegative(count);

    public virtual void RemoveCard(int count)
    {
        if (NotNegative(count) > this.count)
            throw new InvalidOperationException("Not enough cards to remove.");
        this.count -= count;
    }

    public virtual void MarkAsViewed() => IsNew = false;

    public override string ToString() => SpellTypeLookup.ToStringLookup(spellType) + " level " + level;

    private static int NotNegative(int count) =>
        count >= 0 ? count : throw new ArgumentException("Count cannot be negative", nameof(count));
}
