using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Sets a parameter to a random value from a weighted table when its state begins.</summary>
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
