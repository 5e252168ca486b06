using Gloamcraft.Battle;

namespace Gloamcraft.Models;

/// <summary>What the models use of the client's battle model, which stands in an assembly above them.</summary>
public interface IBattleModel
{
    /// <summary>Set when the client starts.</summary>
    static IBattleModel Instance { get; set; } = null!;

    /// <summary>Raises the <see cref="BattleEvents"/>.</summary>
    IEventDispatcher BattleMaster { get; }

    bool BattleHasStarted { get; }

    /// <summary>Whether events of the running battle go to analytics. Replays and the catch-up after a reconnect don't.</summary>
    bool ShouldTrackEvents { get; }

    /// <summary>The camera that shows the battlefield.</summary>
    Camera? BattleCamera { get; }

    /// <summary>The current scene is the main menu.</summary>
    bool IsInMainMenu { get; }

    /// <summary>The battle that the player is in or waits for. Models only compare it.</summary>
    object? BattleStarter { get; }

    bool IsWaitingForBattle { get; }
    bool IsActiveBattle { get; }

    /// <summary>The player has challenged the guild, and nobody has accepted yet.</summary>
    bool HasUnansweredGuildChallenge { get; }

    bool IsReadyToStart(bool logError);
    bool StartLiveEventBattle();
    bool StartTutorialBattle(TutorialBattle battle);
    bool StartChallengeBattle(UserInfo friend, WizardInfo? friendsWizard);
    bool StartGuildChallengeBattle(bool showWaitingScene);
    void ClearActiveBattleStarter();

    /// <summary>The challenged friend has refused.</summary>
    void ChallengeRejected();

    void Clear();
}
