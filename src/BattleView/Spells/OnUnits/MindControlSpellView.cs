namespace Gloamcraft.BattleView;

/// <summary>Keeps the object with its state machine above the head of the controlled unit.</summary>
public sealed class MindControlSpellView : SpellView
{
    private CreepView? creepView;

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        if (spell.SingleTarget != null)
            creepView = TargetView;
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        StayOverhead();
    }

    protected override void DeadUpdate(float dT)
    {
        base.DeadUpdate(dT);
        StayOverhead();
    }

    private void StayOverhead()
    {
        if (creepView.Alive())
            Animator!.Transform.LocalPosition = new Vector3(0, creepView.Height, 0);
    }
}
