using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>How the set of player-state models drives each of them.</summary>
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
