using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The methods that <see cref="UserStateModel"/> calls on each player-state model.</summary>
public interface IBaseWizardModel
{
    void Clear();
    void Initialize(WizardLoginResponse response);
    void OnTick();
    void Subscribe();
    void Unsubscribe();
    void OnBattleStarted(EventArgs args);
    void OnBattleEnded(BattleEndArgs args);
    void OnSavePrototypeState(PrototypeState state);
}
