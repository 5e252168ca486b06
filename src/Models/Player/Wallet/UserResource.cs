namespace Gloamcraft.Models;

public static class UserResourceEvent
{
    public static readonly EventType AmountUpdated = EventManager.CreateEventType("User Resource Updated Event");
    public static readonly EventType ReservationUpdated = EventManager.CreateEventType();
}

/// <summary>
/// A countable resource of the player. The amount of a pending request is reserved, so that it cannot be spent twice.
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

    /// <summary>The localization key of its name.</summary>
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

    /// <summary>Resets the amount without raising an event.</summary>
    public void Clear() => amount = reservedAmount = 0;

    protected virtual void ShowNotEnoughResourcesPopup()
    {
    }

    private void Raise(EventType type) => Dispatch(type, new EventArgs(this, false, true));
}
