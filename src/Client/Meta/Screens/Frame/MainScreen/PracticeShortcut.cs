namespace Gloamcraft.Client;

/// <summary>Starts a practice until the deck editor has its own button for it.</summary>
[Shell]
public sealed class PracticeShortcut : Addon<NComponent>
{
    protected override void EngineStart() => SafeSubscribe(MyComponent, MouseEvents.OnClick, () => BattleModel.Instance.StartPracticeBattle());
}
