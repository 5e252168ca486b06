using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// One area of the player's state outside battles. Screens listen to <see cref="ModelUpdated"/>, which exists separately for
/// every model class.
/// </summary>
public abstract class BaseWizardModel<T> : BaseModelZl<T>, IBaseWizardModel
    where T : class
{
    public static readonly EventType ModelUpdated = EventManager.CreateEventType();

    /// <summary>True when a login to the game world has identified the player.</summary>
    public static bool IsLoggedIn => LoginModel.Instance.IsLoggedIn;

    /// <summary>The session with the game world server.</summary>
    protected static Session World => SessionZl.GameworldServer;

    /// <summary>Fills the model with the data from the login response.</summary>
    public virtual void Initialize(WizardLoginResponse response)
    {
    }

    public virtual void OnSavePrototypeState(PrototypeState state)
    {
    }

    /// <summary>Called about once a second while the player is logged in.</summary>
    public virtual void OnTick()
    {
    }

    public virtual void OnBattleEnded(BattleEndArgs args)
    {
    }

    /// <summary>Called right after <see cref="Initialize"/>.</summary>
    public virtual void Subscribe()
    {
    }

    /// <summary>Called right before the model is cleared.</summary>
    public virtual void Unsubscribe()
    {
    }

    public virtual void OnBattleStarted(EventArgs args)
    {
    }

    public void DispatchModelUpdated() => Dispatch(ModelUpdated, new EventArgs(this, true, true));

    public void SavePrototypeState()
    {
        UserStateModel.Instance.SavePrototypeState();
        DispatchModelUpdated();
    }

    /// <summary>Measured in server time. Negative once the moment has passed.</summary>
    protected static TimeSpan TimeUntil(ServerTime moment) => TimeSpan.FromMilliseconds(Game.Clock.GetTimeTo(moment));

    /// <summary>Measured in device time, which scheduled notifications use.</summary>
    protected static TimeSpan TimeOnDeviceUntil(ServerTime moment) =>
        TimeSpan.FromMilliseconds(DefaultGameClock.Instance.GetTimeTo(moment));
}
