using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// One area of the player's state between battles. Screens listen to <see cref="ModelUpdated"/>, which every model class has
/// for itself.
/// </summary>
public abstract class BaseWizardModel<T> : BaseModelZl<T>, IBaseWizardModel
    where T : class
{
    public static readonly EventType ModelUpdated = EventManager.CreateEventType();

    /// <summary>A game-world login has named the player.</summary>
    public static bool IsLoggedIn => LoginModel.Instance.IsLoggedIn;

    /// <summary>The session with the game world.</summary>
    protected static Session World => SessionZl.GameworldServer;

    /// <summary>Fills the model from the login response.</summary>
    public virtual void Initialize(WizardLoginResponse response)
    {
    }

    public virtual void OnSavePrototypeState(PrototypeState state)
    {
    }

    /// <summary>About once a second while logged in.</summary>
    public virtual void OnTick()
    {
    }

    public virtual void OnBattleEnded(BattleEndArgs args)
    {
    }

    /// <summary>Right after <see cref="Initialize"/>.</summary>
    public virtual void Subscribe()
    {
    }

    /// <summary>Right before the model is cleared.</summary>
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

    /// <summary>On the server's clock; negative once the moment has passed.</summary>
    protected static TimeSpan TimeUntil(ServerTime moment) => TimeSpan.FromMilliseconds(Game.Clock.GetTimeTo(moment));

    /// <summary>On the device's clock, which notifications go by.</summary>
    protected static TimeSpan TimeOnDeviceUntil(ServerTime moment) =>
        TimeSpan.FromMilliseconds(DefaultGameClock.Instance.GetTimeTo(moment));
}
