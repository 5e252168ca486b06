namespace Gloamcraft.BattleView;

/// <summary>Draws a whole number into a parameter when its state begins. Both bounds can come up.</summary>
public sealed class StateMachineRandomGenerator : StateBehaviour
{
    public string fieldName = "";
    public int minRandomValue;
    public int maxRandomValue;

    protected override void OnStateEnter(StateMachine machine, StateInfo state) =>
        machine.SetInteger(fieldName, RandomUtil.GetRandomInt(minRandomValue, maxRandomValue));
}
