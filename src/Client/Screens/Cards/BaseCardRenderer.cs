using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Shows a card or a part of it. Its data can be a card type, an owned card, a card of a battle or an active spell. The data
/// is passed on to nested card renderers, so a card template can be composed of small parts.
/// </summary>
public partial class BaseCardRenderer : NRenderer
{
    /// <summary>Null unless it shows a spell of a running battle.</summary>
    public Spell? Spell { get; private set; }

    public CardInfo? Card { get; private set; }

    /// <summary>The owned card. Null for cards and spells of a battle.</summary>
    public SpellDefinition? SpellDefinition { get; private set; }

    public SpellSettings? Settings { get; private set; }

    public SpellType SpellType => Settings?.SpellType ?? (SpellType)(-1);

    public CardRarity CardRarity => Settings?.Rarity ?? (CardRarity)(-1);

    public string? SpriteName => Card == null ? null : Spell?.SpriteName ?? Card.SpriteName;

    public string? FrameSpriteName => Settings == null ? null : CardResources.Rarities.GetFullCardFrame(Settings.Rarity);

    public string BuffDescription => Settings?.BuffDescription(Spell!) ?? "";

    public bool CardIsNew => SpellDefinition is { IsNew: true };

    public bool CardAlreadyFound =>
        SpellDefinition is { } card && (card.IsTemporaryForLiveEvent || CardModel.Instance.IsCardAlreadyFound(card.SpellType));

    public bool CardLocked =>
        SpellDefinition is { } card && !CardModel.Instance.IsCardReadyToBeFound(card.SpellType) && !CardAlreadyFound;

    public bool CardIsUpgradable =>
        SpellDefinition is { } card && CardModel.Instance.IsCardAlreadyFound(card.SpellType) && card.IsReadyToUpgrade;

    public bool CardIsInDeck => SpellDefinition is { } card && DeckEditingModel.Instance.AlreadyInDeck(card.SpellType);

    public bool MaxNumberInDeck => SpellDefinition is { } card && DeckEditingModel.Instance.IsNumberOfDuplicatesReched(card);

    protected override void BeforeDataChanged(object? oldValue, object? newValue)
    {
        base.BeforeDataChanged(oldValue, newValue);
        SpellDefinition = newValue switch
        {
            SpellType type => SpellTypeUtil.GetBaseSpellDefinition(type),
            UserCardInfo record => record.ToSpellDefinition(),
            _ => newValue as SpellDefinition,
        };
        Spell = newValue as Spell;
        Card = newValue switch
        {
            CardInfo { Settings: not null } card => card,
            Spell spell => spell.Settings!.CreateCard(spell.Controller!.Simulator.GetWizardPlayer(spell.Owner)),
            _ => SpellDefinition?.SpellSettings!.DefaultCardInfoInstance,
        };
        Settings = Card?.Settings;
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        PassDataOn(this);
    }

    private void PassDataOn(NComponent parent)
    {
        var children = parent.NTransform;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is BaseCardRenderer nested)
                nested.Data = Data;
            else
                PassDataOn(children[i]);
        }
    }
}
