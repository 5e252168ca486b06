using Gloamcraft.Battle;

namespace Gloamcraft.Models;

/// <summary>The part of the client's battle model that the models use. They can't reference the client's assembly.</summary>
public interface IBattleModel
{
    /// <summary>Set when the client starts.</summary>
    static IBattleModel Instance { get; set; } = null!;

    /// <summary>Raises the <see cref="BattleEvents"/>.</summary>
    IEventDispatcher BattleMaster { get; }

    bool BattleHasStarted { get; }

    /// <summary>
    /// True if events of the running battle are sent to analytics. This excludes replays and the catch-up after a reconnect.
    /// </summary>
    bool ShouldTrackEvents { get; }

    /// <summary>The camera that shows the battlefield.</summary>
    Camera? BattleCamera { get; }

    /// <summary>True if the current scene is the main menu.</summary>
    bool IsInMainMenu { get; }

    /// <summary>The battle that the player is in or waits for. The models only compare references.</summary>
    object? BattleStarter { get; }

    bool IsWaitingForBattle { get; }
    bool IsActiveBattle { get; }

    /// <summary>True if the player has challenged the guild and nobody has accepted yet.</summary>
    bool HasUnansweredGuildChallenge { get; }

    bool IsReadyToStart(bool logError);
    bool StartLiveEventBattle();
    bool StartTutorialBattle(TutorialBattle battle);
    bool StartChallengeBattle(UserInfo friend, WizardInfo? friendsWizard);
    bool StartGuildChallengeBattle(bool showWaitingScene);
    void ClearActiveBattleStarter();

    /// <summary>Called when the challenged friend has declined.</summary>
    void ChallengeRejected();

    void Clear();
}
