namespace Gloamcraft.Battle;

public sealed partial class AIBrainV4
{
    /// <summary>Every lane is asked, also by spells that act on the whole battle: their plays come once for each lane.</summary>
    public List<AIIdeaResponse> SpellCardThink(CardInfo card)
    {
        var ideas = new List<AIIdeaResponse>();
        var lanes = ShuffledLanes();
        for (var i = 0; i < lanes.Count; i++)
        {
            if (ThinkInLane(card, lanes[i]) is { } found)
                ideas.AddRange(found);
        }

        return ideas;
    }

    private List<AIIdeaResponse>? ThinkInLane(CardInfo card, Lane lane)
    {
        var s = aiSettings;
        var enemySide = EnemyWizard.Owner;
        var own = lane.GetCreeps(Owner)!;
        var enemy = lane.GetCreeps(enemySide)!;
        var enemyGroups = lane.GetCreepGroups(enemySide)!;
        var lanes = CurrentBattle.Controller.AllLanes;
        return card.SpellType switch
        {
            SpellType.Lightning => LightningSpellThink.Think(card, enemy, enemyGroups, s),
            SpellType.Spell_Arrows => ArrowsSpellThink.Think(card, GetAllCreeps(lanes, enemySide), MyWizard, s),
            SpellType.Deck_DrawNextCard => DrawNextCardSpellThink.Think(card, enemy, enemyGroups, s),
            SpellType.Meteor => MeteorSpellThink.Think(card, enemy, enemyGroups, s),
            SpellType.Spell_Rage => RageSpellThink.Think(card, own, lane, MyWizard.Position, s),
            SpellType.Spell_Tornado => TornadoSpellThink.Think(card, enemy, own, MyWizard.Position, lane, enemyGroups, s),
            SpellType.LavaRift => LavaRiftSpellThink.Think(card, enemy, enemyGroups, s),
            SpellType.ScorchingRay => ScorchingRaySpellThink.Think(card, enemy, enemyGroups, s),
            SpellType.Spell_Fortify => FortifySpellThink.Think(card, enemy, enemyGroups, s),
            SpellType.Freeze => FreezeSpellThink.Think(MyWizard, card, own, enemy, s),
            SpellType.HealingWave => HealingWaveSpellThink.Think(
                card, own, enemy, lane.GetCreepGroups(Owner)!, GetAllCreeps(lanes, Owner), GetAllCreepGroups(lanes, Owner), s),
            SpellType.Preparation => PreparationSpellThink.Think(card, s, WizardPlayer),
            SpellType.Resurrection =>
                ResurrectionSpellThink.Think(card, CurrentBattle.Controller.BattleTracker.DeadStuff, lane, s),
            _ => null,
        };
    }
}
