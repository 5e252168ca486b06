using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Arranges the displayed bodies of units. In the simulation a lane is a line, and units can overlap. Here friendly units are
/// spread until every head is visible, and fighting enemies are kept so far apart that their weapons meet between them.
/// </summary>
internal sealed class MinionSpread
{
    /// <summary>
    /// How far from the centre of the lane bodies may be placed. A body that is further back would seem to belong to the next
    /// lane.
    /// </summary>
    private const float Front = 0.62f, Back = 0.4f;

    private const float MostAhead = 0.4f, MostBehind = 2.4f;

    /// <summary>The share of the offset that is removed in each round, to pull bodies back to their real position.</summary>
    private const float PullAlong = 0.03f, PullAcross = 0.03f;

    private const int Rounds = 4;

    private readonly List<UnitPlacement> bodies = [];
    private readonly List<SpellArea> grounds = [];
    private readonly UnitGroup unitGroup = new();
    private readonly List<float> places = [];

    /// <summary>The average maximum health of the two wizards.</summary>
    private float healthOfWizard;

    /// <summary>
    /// While the spell is active, units that it hits are displayed inside its area, and units that it does not hit are
    /// displayed outside.
    /// </summary>
    public void Add(SpellArea ground) => grounds.Add(ground);

    public void Remove(SpellArea ground) => grounds.Remove(ground);

    public void SpreadOutMinions(List<Lane> lanes, BattleViewController3D views)
    {
        HealthBarLayout.Begin();
        var left = views.GetWizard(CreepOwner.LeftPlayer);
        var right = views.GetWizard(CreepOwner.RightPlayer);
        ShowWizard(left);
        ShowWizard(right);
        healthOfWizard = MathF.Max(1, (HealthOf(left) + HealthOf(right)) / 2);
        for (var i = 0; i < lanes.Count; i++)
        {
            var lane = lanes[i];
            bodies.Clear();
            Collect(lane.CreepGroupsLeft, views);
            Collect(lane.CreepGroupsRight, views);
            for (var round = 0; round < Rounds; round++)
                MakeRoom();
            foreach (var ground in grounds)
                ground.Part(bodies, lane);
            foreach (var body in bodies)
            {
                body.Show();
                HealthBarLayout.Show(body.View);
            }

            unitGroup.Label(bodies);
            ShowFront(i, new NVector2(NFloat.Zero, lane).ToWorldPosition(0).z);
        }
    }

    private static void ShowWizard(CreepView? view)
    {
        if (view is WizardView wizard)
            HealthBarLayout.Show(wizard);
    }

    private static float HealthOf(CreepView wizard) => (float)(wizard.Creep?.MaxHealth ?? NFloat.Zero);

    private void ShowFront(int lane, float z)
    {
        var ofTheLeft = 0;
        var left = 0f;
        var right = 0f;
        places.Clear();
        foreach (var body in bodies)
        {
            places.Add(body.X);
            var strength = (float)body.View.Creep!.CurrentHealth / healthOfWizard;
            if (body.Forward > 0)
            {
                ofTheLeft++;
                left += strength;
            }
            else
            {
                right += strength;
            }
        }

        places.Sort();
        LaneFronts.Instance?.Move(lane, z, LaneFronts.Find(places, ofTheLeft), left, right);
    }

    private void Collect(List<CreepGroup> groups, BattleViewController3D views)
    {
        foreach (var group in groups)
        {
            for (var i = 0; i < group.Creeps.Count; i++)
            {
                if (views.GetView(group.Creeps[i]) is not MinionView view)
                    continue;
                view.UnitPlacement.Begin(group, i);
                bodies.Add(view.UnitPlacement);
            }
        }
    }

    private void MakeRoom()
    {
        foreach (var body in bodies)
        {
            body.X += (body.HomeX - body.X) * PullAlong;
            body.Z += (body.HomeZ - body.Z) * PullAcross;
        }

        for (var i = 0; i < bodies.Count; i++)
        {
            for (var j = i + 1; j < bodies.Count; j++)
                UnitSeparation.Part(bodies[i], bodies[j]);
        }

        foreach (var body in bodies)
            body.Settle(Front, Back, MostAhead, MostBehind);
    }
}
