using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Receives the three events of the intro clip. It is on the same object as the clip's player.</summary>
public sealed class IntroAnimationEvents : Component, ICheckedContent
{
    public void Check(Action<string> report) =>
        this.ExpectClipEvents(
            report, nameof(IntroCameraCreateSpawner), nameof(IntroCameraCreateWizards), nameof(IntroCameraShowFightSign));

    public void IntroCameraCreateSpawner() => Release<Spawner>();

    public void IntroCameraCreateWizards() => Release<WizardCreep>();

    public void IntroCameraShowFightSign() => ShownBattle.Current.EndIntro();

    private static void Release<T>() => BattleObjectView.ViewController?.Delayer.MarkAsReadyToReturn(held => held is T);
}
