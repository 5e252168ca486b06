using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows the units of a card where they would be placed, and the placement limit in each lane.</summary>
public sealed class CastSpawnMinionSpell : CastSpellView
{
    /// <summary>When the player releases a card, its units light up for this long.</summary>
    private const float FlashSeconds = 0.35f;

    private static readonly Color Flash = Color.Parse("#A8D8FFFF");

    [Authored(Required = true)] private SceneObject lanesHolder;

    /// <summary>Shown instead of the lane limits for units that can be placed anywhere.</summary>
    [Authored(Required = true)] private SceneObject castSpellInLaneView;

    /// <summary>In the order of the lanes.</summary>
    [Authored] private List<SpawnLimit> lanes = [];

    [Authored] private Color enoughMana, notEnoughMana;

    private readonly List<SpawnInfo> spawnGroups = [];
    private readonly List<List<UnitPreview>> unitPreviewLists = [];
    private float flash;

    protected override void OnUpdate(Spell spell, float dT)
    {
        base.OnUpdate(spell, dT);
        var spawning = spell as SpawnUnitSpell;
        lanesHolder.Active = spawning is { Settings.AnywhereInLane: false };
        castSpellInLaneView.Active = spawning is { Settings.AnywhereInLane: true };
        if (spawning == null)
            return;
        flash = MathF.Max(0, flash - dT / FlashSeconds);
        var forward = spell.Forward.ToWorldPosition(0);
        Transform.Forward = -forward;
        spawning.GetAllSpawnPositions(spawnGroups);
        if (PreviewUnits)
            ShowUnits(spell, forward);
        if (lanesHolder.Active)
            ShowLimits(spawning);
        else if (spawnGroups is [var first, ..])
            castSpellInLaneView.Transform.Position = first.Position.ToWorldPosition(0);
    }

    protected override void StartPrecastAnimation(Spell scheduled)
    {
        base.StartPrecastAnimation(scheduled);
        flash = 1;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        foreach (var group in unitPreviewLists)
            group.ForEach(preview => preview.Dispose());
    }

    private void ShowLimits(SpawnUnitSpell spell)
    {
        var battle = spell.Controller!;
        for (var i = 0; i < battle.AllLanes.Count; i++)
        {
            var lane = battle.AllLanes[i];
            var reach = spell.Settings.MaxDistFromWizard(battle, spell.Owner, lane);
            var farthest = spell.MyWizardPosition.x + spell.Forward.x * reach;
            lanes[i].Show(new NVector2(farthest, lane).ToWorldPosition(0), lane == spell.CastPosition.Lane);
        }
    }

    private void ShowUnits(Spell spell, Vector3 forward)
    {
        var tint = IsPrecast || spell.Parent is CardInfo { CanBePlayed: true } ? enoughMana : notEnoughMana;
        tint = Color.Lerp(tint, Flash, flash * flash);
        for (var i = 0; i < spawnGroups.Count; i++)
        {
            if (i == unitPreviewLists.Count)
                unitPreviewLists.Add(CreateGroup(spawnGroups[i], spell.LevelInfo));
            var group = unitPreviewLists[i];
            for (var j = 0; j < group.Count; j++)
            {
                group[j].Place(
                    spawnGroups[i].Position, forward, UnitPlacement.PlaceInGroup(j, group.Count, MathF.Sign(forward.x)));
                group[j].Tint(tint);
            }
        }
    }

    private List<UnitPreview> CreateGroup(in SpawnInfo info, LevelInfo level)
    {
        var group = new List<UnitPreview>();
        while (group.Count < info.Count && UnitPreview.Create(info.UnitToSpawn, level, Owner, info.Position) is { } preview)
        {
            preview.Animation?.PlayPreviewAnimation();
            group.Add(preview);
        }

        return group;
    }
}
