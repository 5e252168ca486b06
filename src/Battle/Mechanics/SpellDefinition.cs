using UserCardInfo = Gloamcraft.Protocol.UserCardInfo;

namespace Gloamcraft.Battle;

/// <summary>One owned card. Whatever asks the wallet about it stands with the client's card model.</summary>
public partial class SpellDefinition(SpellType spellType, int level, int subLevel, int count = 0, bool isNew = false)
{
    [Streamed] protected SpellType spellType = spellType;

    /// <summary>Counted from 0; the player sees one more.</summary>
    protected int level = level;

    protected int subLevel = subLevel;
    protected int count = count;
    public bool IsNew = isNew;
    public bool IsTemporaryForLiveEvent;

    /// <summary>0 for none; higher values are drawn first in a battle.</summary>
    public int RiggedDraw;

    /// <summary>For the decks that records hold.</summary>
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

    /// <summary>Spare copies, held towards the next upgrade.</summary>
    public int Count => count;
    public int DisplayedLevel => level + 1;
    public string LevelToString => DisplayedLevel.ToString(System.Globalization.CultureInfo.InvariantCulture);
    public LevelInfo LevelInfo => new(level, subLevel, spellType);
    public SpellSettings? SpellSettings => SpellTypeUtil.SpellSettings(spellType, LevelInfo);
    public CardRarity Rarity => SpellSettings!.Rarity;

    /// <summary>A card that an event lends for its deck.</summary>
    public static SpellDefinition TemporaryForLiveEvent(SpellType spell) => new(spell, 0, 0) { IsTemporaryForLiveEvent = true };

    /// <summary>Neither lent nor rigged.</summary>
    public SpellDefinition Clone() => new(spellType, level, subLevel, count, IsNew);

    /// <summary>Without sub-level and rigged draw.</summary>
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
