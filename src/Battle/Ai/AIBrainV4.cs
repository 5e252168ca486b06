namespace Gloamcraft.Battle;

/// <summary>
/// Weighs one card at a time. Unit cards get one place in each lane, spells whatever their own thought finds. It keeps
/// nothing between two questions.
/// </summary>
public sealed partial class AIBrainV4(WizardPlayer aiWizard, BrainMechanicsSettings aiSettings) : AIBrain(aiWizard, aiSettings)
{
    public override AIIdeaResponse ThinkAbout(CardInfo? card, bool alwaysFindTarget) => throw new NotImplementedException();

    /// <summary>A card whose weighing fails has no plays this time, on every peer.</summary>
    public override List<AIIdeaResponse> ThinkAboutAll(CardInfo? card, bool alwaysFindTarget)
    {
        try
        {
            if (card == null || !card.CanBePlayed)
                return new List<AIIdeaResponse>();
            BotCards.Expect(card.SpellType);
            return UtilThink.IsUnitCard(card) ? SpawnCardThink(card) : SpellCardThink(card);
        }
        catch (DivideByZeroException)
        {
            // A share of nothing, as of the mana in wounds when only skeletons are hurt: ordinary play gets there.
            return new List<AIIdeaResponse>();
        }
        catch (Exception exception)
        {
            EngineLog.Exception("A bot could not weigh its card " + card?.Settings?.SpellType, exception);
            return new List<AIIdeaResponse>();
        }
    }

    /// <summary>An enemy that is close to the wizard makes every play in its lane more urgent.</summary>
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

    // Copied and shuffled for every card: the draws are part of the bot's sequence.
    private List<Lane> ShuffledLanes()
    {
        var lanes = new List<Lane>(CurrentBattle.Controller.AllLanes);
        WizardPlayer.RandomnessProvider.Shuffle(lanes);
        return lanes;
    }
}
