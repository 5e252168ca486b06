using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Battle.Tests;

namespace Gloamcraft.Client.Tests;

/// <summary>
/// A battle in which one card is cast as a player would cast it. Both sides have wounded and healthy units in every lane. A
/// battle in which the card is discarded instead shows what happens without it.
/// </summary>
internal sealed class CardBattle : IPlayerActionScheduler
{
    public const int CastTick = 40;
    public const int NextCardTick = 400;
    public const int LastTick = CastTick + 21 + 20 * 30;

    private const int Card = 0, LaterCard = 1, EarlierCard = 2;

    private readonly List<RemoteAction> scheduled = new();
    private readonly HashCodeStreamWriterZl hashes = new();
    private readonly Listener listener;
    private readonly WizardPlayer player;
    private readonly CreepOwner side;

    /// <summary>These units die before and after the cast.</summary>
    private readonly List<Creep> killedUnits = new();

    private readonly List<Creep> everyone = new();

    /// <summary>A hash of all visible values of units, hands and costs, for each tick.</summary>
    public readonly List<int> Sights = new();

    /// <summary>The hash of the battle's state after each second.</summary>
    public readonly List<int> States = new();

    public readonly HashSet<string> Effects = new();

    /// <summary>
    /// How many ticks after the card is played all of its targets are killed. The cast takes effect 21 ticks after it.
    /// </summary>
    public int? TargetsFallAfter;

    /// <summary>These cards are aimed in every tick, which must not change the battle.</summary>
    public IReadOnlyList<CardInfo>? AimedWith;

    private List<Creep> aimedAt = new();

    public CardBattle(SpellType card, LevelInfo level, CreepOwner side)
    {
        this.side = side;
        var settings = SettingsProvider.DefaultProvider.OnlineBattleSettings!;
        SpellDefinition[] deck =
        [
            new(card, level.Level, level.SubLevel), new(SpellType.SpawnUnit_Warrior, 0, 0),
            new(SpellType.SpawnUnit_Archer, 0, 0), new(SpellType.LavaRift, 0, 0),
        ];
        listener = new Listener(this);
        Simulator = new BattleSimulator(
            new BattleInitializationData(
                "cards", BattleType.Multiplayer, Player(1, deck), Player(2, deck), settings, null, 0, false),
            null, this, listener);
        player = Simulator.GetWizardPlayer(side)!;
        player.CardPlayed.Subscribe(OnCardPlayed);
        settings.MapSettings!.InstantiateAll(Simulator);
        using var current = CurrentBattle.Enter(Simulator);
        PlaceUnits();
    }

    public BattleSimulator Simulator { get; }

    public BattleLogicController Battle => Simulator.Controller;

    public List<CardInfo> Deck => player.Deck.CardList;

    public Spell? Cast { get; private set; }

    /// <summary>The remaining spells that belong to the cast or were created by it.</summary>
    public IEnumerable<Spell> SpellsLeft => Battle.AllSpells.Where(ComesFromCast);

    /// <summary>Plays the battle. Returns why the card could not be cast, or null.</summary>
    public string? Run(bool throwAway)
    {
        string? refusal = null;
        while (Simulator.NumberOfTicksDone < LastTick)
        {
            switch (Simulator.NumberOfTicksDone)
            {
                case 10:
                    Play(EarlierCard);
                    break;
                case 25:
                    KillUnits(0, 1);
                    break;
                case 100:
                    KillUnits(2, 3);
                    break;
                case CastTick when throwAway:
                    player.Mana = player.ManaTimer.MaxMana = 12;
                    player.CardsInHand.RemoveCardFromHand(player.Deck.CardList[Card], false);
                    break;
                case CastTick:
                    refusal = Play(Card);
                    break;
                case NextCardTick:
                    Play(LaterCard);
                    break;
            }
            if (Simulator.NumberOfTicksDone == CastTick + TargetsFallAfter)
                aimedAt.ForEach(creep => creep.Kill(null));
            Tick();
        }
        return refusal;
    }

    void IPlayerActionScheduler.ScheduleAction(RemoteAction action) => scheduled.Add(action);

    void IPlayerActionScheduler.ScheduleInteraction(Interaction interaction)
    {
    }

    private static PlayerInitializationData Player(long userId, SpellDefinition[] deck)
    {
        var wizard = new BattleWizardInfo { WizardType = WizardType.Paladin };
        wizard.CardsReadonly.AddRange(deck);
        return new()
        {
            PlayerType = WizardPlayerType.Test,
            Wizard = wizard,
            UserInfo = new BattleUserInfo { UserId = userId, Level = 1 },
            CardsInHand = 8,
            StartCardsInHand = deck.Length,
            EnabledShuffling = false,
        };
    }

    // From the caster's view, x grows towards the enemy.
    private void PlaceUnits()
    {
        var enemy = CreepOwnerUtil.GetOpposite(side);
        Place(UnitType.StoneElemental, side, -0.6f, 0, 0.5f);
        Place(UnitType.SkeletonSwordsman, side, -0.8f, 0, 1);
        Place(UnitType.Melee, side, -0.5f, 0, 0.9f);
        Place(UnitType.Ranged, side, -2, 0, 1);
        Place(UnitType.Brute, enemy, 0.6f, 0, 0.8f);
        Place(UnitType.SkeletonSwordsman, enemy, 0.8f, 0, 1);
        Place(UnitType.Melee, enemy, 0.9f, 0, 0.4f);
        Place(UnitType.Ranged, enemy, 2, 0, 1);
        Place(UnitType.Treant, side, -0.5f, 1, 0.6f);
        Place(UnitType.Punisher, enemy, 0.5f, 1, 0.9f);
        Place(UnitType.ShieldBearer, side, -1, -1, 0.7f);
        Place(UnitType.Ranged, enemy, 1.4f, -1, 1);
        Place(UnitType.Brute, enemy, -4, -1, 1);
        for (var i = 0; i < 2; i++)
        {
            killedUnits.Add(Place(UnitType.Melee, side, -1.2f, 0, 1));
            killedUnits.Add(Place(UnitType.Melee, enemy, 1.2f, 0, 1));
        }
    }

    private Creep Place(UnitType type, CreepOwner owner, float x, int lane, float health)
    {
        var position = new NVector2(side == CreepOwner.LeftPlayer ? x : -x, Battle.AllLanes[lane + 1]);
        var creep = Battle.SpawnCreep(type, owner, position)!;
        creep.CurrentHealthPercent = health;
        return creep;
    }

    // They are killed by each other's attack, so that effects which prevent a death apply.
    private void KillUnits(int own, int enemy)
    {
        using var current = CurrentBattle.Enter(Simulator);
        Creep left = killedUnits[own], right = killedUnits[enemy];
        left.TakeDamage(right, left.MaxHealth, null);
        right.TakeDamage(left, right.MaxHealth, null);
    }

    private string? Play(int index)
    {
        using var current = CurrentBattle.Enter(Simulator);
        var card = player.Deck.CardList[index];
        player.Mana = player.ManaTimer.MaxMana = 12;
        if (player.ScheduleSpellCasting(card, BestPlace(card)) is not { } spell)
            return card.CreateSpell(BestPlace(card), null)?.GetFailMessage() ?? "no spell";
        aimedAt = spell.Targets.FindAll(creep => creep is not WizardCreep);
        return null;
    }

    // Aims at the unit where the card has the most targets. For the recycle bin, the position is the number of a card in the
    // deck.
    private NVector2 BestPlace(CardInfo card)
    {
        if (card.SpellType == SpellType.Deck_RecycleBin)
            return new NVector2(3, Battle.MiddleLane);
        var best = killedUnits[0].Position;
        var most = -1;
        foreach (var creep in Battle.AllCreeps.ToList())
        {
            if (creep is WizardCreep || card.CreateSpell(creep.Position, null) is not { CanBeCasted: true } spell)
                continue;
            if (spell.Targets.Count > most)
            {
                best = creep.Position;
                most = spell.Targets.Count;
            }
        }
        return best;
    }

    public void Tick()
    {
        var now = Simulator.CurrentGameTimeMilliseconds;
        var due = scheduled.FindAll(action => action.notBeforeTick <= now);
        scheduled.RemoveAll(due.Contains);
        if (AimedWith != null)
            listener.BeforeTick(Simulator);
        Simulator.Tick(new Tick(now, true, CreepOwner.UndefinedCreepOwner, due, null, null, false, null));
        NoteEffects();
        Sights.Add(HashOfVisibleState());
        if (AimedWith != null)
            listener.AfterTick(Simulator, player, AimedWith);
        if (Simulator.NumberOfTicksDone % 20 == 0)
            States.Add(HashOf(Battle));
    }

    private void OnCardPlayed(SpellAction action)
    {
        if (action.Card != player.Deck.CardList[Card])
            return;
        Cast = action.Card.LastCastedSpell;
        // In the game, the unit that causes this spell also sets its damage.
        if (Cast is FireTouchSpell touch)
            touch.Damage = 50;
    }

    private void NoteEffects()
    {
        everyone.AddRange(Battle.AllCreeps.Except(everyone).ToList());
        foreach (var creep in everyone)
        {
            if (ComesFromCast(creep))
                Effects.Add("units");
            foreach (var change in creep.HealthChanges)
            {
                if (change.HealthChange != NFloat.Zero && ComesFromCast(change.HealthChangeSource))
                    Effects.Add(change.HealthChange < NFloat.Zero ? "damage" : "healing");
            }
            creep.HealthChanges.Clear();
        }
    }

    private int HashOfVisibleState()
    {
        hashes.Reset();
        foreach (var creep in Battle.AllCreeps)
            hashes.Write(creep);
        hashes.Write(player.CardsInHand.Cards.Count);
        foreach (var card in player.CardsInHand.Cards)
            hashes.Write(card.DisplayedManaCost);
        return hashes.CurrentHash;
    }

    private int HashOf(BattleLogicController battle)
    {
        hashes.Reset();
        hashes.Write(battle);
        return hashes.CurrentHash;
    }

    private bool ComesFromCast(BaseBattleObject? source)
    {
        while (source != null && source != Cast)
            source = source.Parent;
        return source != null;
    }

    private sealed class Listener(CardBattle battle) : SimulatedView
    {
        public override void OnViewEvent(ViewEvent viewEvent)
        {
            if (viewEvent.Type == ViewEventType.ManaGain)
                battle.Effects.Add("mana");
        }
    }
}
