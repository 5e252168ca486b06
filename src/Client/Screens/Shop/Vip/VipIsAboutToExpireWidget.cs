namespace Gloamcraft.Client;

/// <summary>Warns the player that the membership will end soon. The warning stays until the player clicks on it.</summary>
public class VipIsAboutToExpireWidget : UserInfoRenderer
{
    private bool warningSeen;

    public void MarkAsSeen()
    {
        warningSeen |= Visible;
        Refresh();
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(this, MouseEvents.OnClick, args =>
        {
            // The click must not also open the profile, which surrounds the warning.
            args.Consume();
            AudioUtil.PostGenericButtonReleased();
            MarkAsSeen();
        });
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        Visible = !warningSeen && VipIsAboutToExpire;
    }

    protected override void OnVipBought(EventArgs args)
    {
        warningSeen = false;
        base.OnVipBought(args);
    }
}
