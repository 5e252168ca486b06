namespace Gloamcraft.Battle;

/// <summary>
/// Scores the plays of one card. A unit card gets one position per lane; a spell card finds its own positions. The brain
/// keeps no state between calls.
/// </summary>
public sealed partial class AIBrainV4(WizardPlayer aiWizard, BrainMechanicsSettings aiSettings) : AIBrain(aiWizard, aiSettings)
{
    public override AIIdeaResponse ThinkAbout(CardInfo? card, bool alwaysFindTarget) => throw new NotImplementedException();

    /// <summary>A card whose scoring throws an exception has no plays this time. The result is the same on every peer.</summary>
    public override List<AIIdeaResponse> ThinkAboutAll(CardInfo? card, bool alwaysFindTarget)
    {
        try
        {
            if (card == null || !card.CanBePlayed)
                return new List<AIIdeaResponse>();
            BotCards.Expect(card.SpellType);
            return UtilThink.IsUnitCard(card) ? SpawnCardThink(card) : SpellCardThink(card);
        }
        catch (Exception exception)
        {
            EngineLog.Exception("A bot could not weigh its card " + card?.Settings?.SpellType, exception);
            return new List<AIIdeaResponse>();
        }
    }

    /// <summary>Added to the score of every play in a lane where an enemy is close to the wizard.</summary>
    public NFloat LaneInDangerModifier(List<Creep> enemyCreeps, NVector2 wizardPos)
    {
        var width = CurrentBattle.Controller.Grid.Width;
        for (var i = 0; i < enemyCreeps.Count; i++)
        {
            if (MathNFloat.Abs(wizardPos.x - enemyCreeps[i].Position.x) / width < aiSettings.Tornado!.EnemyClosenessFactor)
                return aiSettings.CommonSpellUtilities!.LaneInDangerFactor;
        }
        return NFloat.Zero;
    }

    public static List<Creep> GetAllCreeps(List<Lane> allLanes, CreepOwner owner)
    {
        var creeps = new List<Creep>();
        for (var i = 0; i < allLanes.Count; i++)
            creeps.AddRange(allLanes[i].GetCreeps(owner)!);
        return creeps;
    }

    public static List<CreepGroup> GetAllCreepGroups(List<Lane> allLanes, CreepOwner owner)
    {
        var groups = new List<CreepGroup>();
        for (var i = 0; i < allLanes.Count; i++)
            groups.AddRange(allLanes[i].GetCreepGroups(owner)!);
        return groups;
    }

    public static List<List<Creep>> GetAllCreepsPerLaneForOwner(List<Lane> allLanes, CreepOwner owner) =>
        allLanes.ConvertAll(lane => lane.GetCreeps(owner)!);

    public static List<Creep> GetAllOtherCreeps(List<Lane> allLanes, Lane currentLane, CreepOwner owner) =>
        GetAllCreeps(allLanes.FindAll(lane => lane.Position != currentLane.Position), owner);

    // The lanes are shuffled again for every card, because these random draws are part of the bot's reproducible sequence.
    private List<Lane> ShuffledLanes()
    {
        var lanes = new List<Lane>(CurrentBattle.Controller.AllLanes);
        WizardPlayer.RandomnessProvider.Shuffle(lanes);
        return lanes;
    }
}
