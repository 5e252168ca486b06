namespace Gloamcraft.Battle;

/// <summary>One owned card. Whatever asks the wallet about it stands with the client's card model.</summary>
public partial class SpellDefinition(SpellType spellType, int level, int subLevel, int count = 0, bool isNew = false)
{
    protected SpellType spellType = spellType;

    /// <summary>Counted from 0; the player sees one more.</summary>
    protected int level = level;

    protected int subLevel = subLevel;
    protected int count = count;
    public bool IsNew = isNew;
    public bool IsTemporaryForLiveEvent;

    /// <summary>0 for none; higher values are drawn first in a battle.</summary>
    public int RiggedDraw;

    public SpellType SpellType => spellType;
    public int Level => level;
    public int SubLevel => subLevel;
    public int Count => count;
    public int DisplayedLevel => level + 1;
    public LevelInfo LevelInfo => new(level, subLevel, spellType);
    public SpellSettings? SpellSettings => SpellTypeUtil.SpellSettings(spellType, LevelInfo);
    public CardRarity Rarity => SpellSettings!.Rarity;

    public override string ToString() => SpellTypeLookup.ToStringLookup(spellType) + " level " + level;
}
