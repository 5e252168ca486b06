namespace Gloamcraft.Models;

/// <summary>
/// Decides when to ask for a rating of the program: after a series of wins, and not too soon after the last answer.
/// </summary>
public class RateThisAppModel : BaseWizardModel<RateThisAppModel>
{
    public int NumOfWinningStreak
    {
        get => UserPlayerPrefs.RateThisAppWinningStreak.GetInt();
        set => UserPlayerPrefs.RateThisAppWinningStreak.SetInt(value);
    }

    public long DeclineTimestamp
    {
        get => UserPlayerPrefs.RateThisAppDeclined.GetLong();
        set => UserPlayerPrefs.RateThisAppDeclined.SetLong(value);
    }

    public long LastRatedTimestamp
    {
        get => UserPlayerPrefs.RateThisAppConfirmed.GetLong();
        set => UserPlayerPrefs.RateThisAppConfirmed.SetLong(value);
    }

    public bool IsDeclined => UserPlayerPrefs.RateThisAppDeclined.IsStored;
    public bool HasAlreadyRated => UserPlayerPrefs.RateThisAppConfirmed.IsStored;
    public bool Enabled => Settings.Enabled;
    public bool ReachedRequiredArena => UserModel.Instance.ArenaLevel >= Settings.MinArenaLevel;
    public bool ReachedNumOfConsuctiveWins => NumOfWinningStreak >= Settings.NumOfConsuctiveWins;
    public bool CanShow => Enabled && ReachedRequiredArena && CanRateAgain && ReachedNumOfConsuctiveWins;

    public bool CanRateAgain =>
        (!HasAlreadyRated || Settings.DaysRepeatedRating != 0 && HavePassed(Settings.DaysRepeatedRating, LastRatedTimestamp))
        && (!IsDeclined || HavePassed(Settings.DaysAfterDeclining, DeclineTimestamp));

    private static RateThisAppSettingsZl Settings => RateThisAppSettingsZl.Instance!;

    public override void OnBattleEnded(BattleEndArgs args)
    {
        if (!Enabled || !ReachedRequiredArena || !(args.IsMultiplayer || args.IsLiveEvent))
            return;
        if (!args.UserIsWinner)
            NumOfWinningStreak = 0;
        else if (CanRateAgain)
            NumOfWinningStreak++;
    }

    public void DeclineRating()
    {
        AnalyticsZlTracker.RateThisAppCanceled(HasAlreadyRated, IsDeclined);
        NumOfWinningStreak = 0;
        DeclineTimestamp = Game.Clock.CurrentTime;
    }

    public void OnRatedAppConfirmed()
    {
        AnalyticsZlTracker.RateThisAppConfiremd(HasAlreadyRated, IsDeclined);
        NumOfWinningStreak = 0;
        LastRatedTimestamp = Game.Clock.CurrentTime;
    }

    private static bool HavePassed(int days, long since) => since + days * TimeSpan.MillisecondsPerDay <= Game.Clock.CurrentTime;
}
