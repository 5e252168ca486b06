using Gloamcraft.Battle;

namespace Gloamcraft.Models;

/// <summary>The way into battles, as far as models go it for the player.</summary>
public interface IBattles
{
    /// <summary>The program sets it when it starts.</summary>
    static IBattles Way { get; set; } = null!;

    /// <summary>A battle is asked for, on its way or on the screen.</summary>
    bool IsBusy { get; }

    /// <summary>The main screen is there, and nothing else begins.</summary>
    bool IsInMenu { get; }

    /// <summary>What happens in the battle happens for the first time, and is worth reporting.</summary>
    bool ShouldTrackEvents { get; }

    /// <summary>The player's challenge to the guild has found nobody yet.</summary>
    bool AwaitsGuild { get; }

    bool IsReadyToStart(bool logError);
    bool StartLiveEventBattle();
    bool StartTutorialBattle(TutorialBattle battle);
    bool StartChallengeBattle(UserInfo friend, WizardInfo? friendsWizard);
    void ChallengeRejected();

    /// <summary>What was begun, or nothing; it is only given back.</summary>
    object? StartGuildChallenge();

    /// <summary>Not another battle's, and not one whose battle is already on its way.</summary>
    void DropGuildChallenge(object? begun);

    void Clear();
}
