using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The notice that every draw gives two cards from now on.</summary>
public class DoubleCards : BattleGUIController
{
    [Authored(Required = true)] public AnimationCurve AlphaAnimation;

    public void Show()
    {
        if (Wizard?.NextCardAmount != 2)
            return;
        MyComponent.Visible = true;
        MyComponent.Alpha = 0f;
        AddAnimation(alpha => MyComponent.Alpha = alpha, AlphaAnimation, () => MyComponent.Visible = false);
        AudioSystem.PostEvent("FLOW_INGAME_DOUBLE_CARDS");
    }

    protected override void SubscribeToWizard(WizardPlayer player) => player.NextCardAmountIncreased.Subscribe(Show);

    protected override void UnsubscribeFromWizard(WizardPlayer player) => player.NextCardAmountIncreased.Unsubscribe(Show);
}
