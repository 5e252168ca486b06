using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A part of the battle's GUI that shows one wizard and reacts to the start and end of the battle.</summary>
public abstract class BattleGUIController : Addon<NComponent>
{
    [Authored] private bool isOpponentWizard;

    private WizardPlayer? wizard;

    public bool IsOpponentWizard => isOpponentWizard;

    /// <summary>
    /// Set to the player's own wizard or the opponent when the battle is initialised, unless it has been set before.
    /// </summary>
    public WizardPlayer? Wizard
    {
        get => wizard;
        set => BattleBinding.Rebind(ref wizard, value, UnsubscribeFromWizard, SubscribeToWizard);
    }

    public BattleSimulator? Simulator => wizard?.Simulator;

    public BattleLogicController? Controller => wizard?.Controller;

    protected virtual void SubscribeToWizard(WizardPlayer player)
    {
    }

    protected virtual void UnsubscribeFromWizard(WizardPlayer player)
    {
    }

    /// <summary>Called before any event of the battle is handled.</summary>
    protected virtual void OnStart()
    {
    }

    protected virtual void OnBattleInitialized() => Wizard ??= BattleBinding.Player(isOpponentWizard);

    protected virtual void OnBattleStarted()
    {
    }

    protected virtual void OnBattleEnded(EventArgs args)
    {
    }

    /// <summary>Also called once at the start.</summary>
    protected virtual void OnScreenSizeChanged()
    {
    }

    protected sealed override void EngineStart()
    {
        base.EngineStart();
        OnStart();
        BattleBinding.FollowBattle(this, OnBattleInitialized, OnBattleStarted, OnBattleEnded);
        FitScreen(OnScreenSizeChanged);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Wizard = null;
    }
}
