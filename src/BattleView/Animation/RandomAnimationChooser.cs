using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Draws one of a table's values, by weight, into a parameter when its state begins.</summary>
public sealed class RandomAnimationChooser : StateBehaviour
{
    public StateValueAndProbability settings = new();
    public string fieldName = "";
    public bool isInteger;

    protected override void OnStateEnter(StateMachine machine, StateInfo state)
    {
        if (settings.Count == 0)
            return;
        var value = settings.ValueAt(RandomUtil.GetRandomFloat());
        machine.SetFloat(fieldName, isInteger ? (int)value : value);
    }
}
