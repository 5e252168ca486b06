namespace Gloamcraft.BattleView;

/// <summary>Sets a parameter to a random integer when its state begins. Both bounds are inclusive.</summary>
public sealed class StateMachineRandomGenerator : StateBehaviour
{
    public string fieldName = "";
    public int minRandomValue;
    public int maxRandomValue;

    protected override void OnStateEnter(StateMachine machine, StateInfo state) =>
        machine.SetInteger(fieldName, RandomUtil.GetRandomInt(minRandomValue, maxRandomValue));
}
