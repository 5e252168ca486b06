namespace Gloamcraft.Models;

public static class UserResourceEvent
{
    public static readonly EventType AmountUpdated = EventManager.CreateEventType("User Resource Updated Event");
    public static readonly EventType ReservationUpdated = EventManager.CreateEventType();
}

/// <summary>
/// Something counted that the player owns. What a request is about to spend is reserved, so it is not spent twice.
/// </summary>
public abstract class UserResource(int amount) : EventDispatcher
{
    private int amount = amount;
    private int reservedAmount;

    public int Amount
    {
        get => amount;
        set
        {
            if (amount == value)
                return;
            amount = value;
            Raise(UserResourceEvent.AmountUpdated);
        }
    }

    public int ReservedAmount => Math.Max(0, reservedAmount);
    public int AmountWithReservations => amount - ReservedAmount;

    /// <summary>The key of its name among the texts.</summary>
    public abstract string ResourceKey { get; }
    public string ResourceName => NLocalization.Get(ResourceKey);

    public void Reserve(int reserved)
    {
        reservedAmount += reserved;
        Raise(UserResourceEvent.ReservationUpdated);
    }

    public void RemoveFromReservation(int released)
    {
        reservedAmount -= released;
        if (reservedAmount < 0)
            throw new InvalidOperationException("Reserved resource is negative");
        Raise(UserResourceEvent.ReservationUpdated);
    }

    public bool CanAfford(int required, bool showPopup = false)
    {
        if (required == 0 || AmountWithReservations >= required)
            return true;
        if (showPopup)
            ShowNotEnoughResourcesPopup();
        return false;
    }

    /// <summary>Tells nobody.</summary>
    public void Clear() => amount = reservedAmount = 0;

    protected virtual void ShowNotEnoughResourcesPopup()
    {
    }

    private void Raise(EventType type) => Dispatch(type, new EventArgs(this, false, true));
}
