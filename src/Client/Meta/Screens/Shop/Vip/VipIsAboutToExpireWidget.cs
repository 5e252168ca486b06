namespace Gloamcraft.Client;

/// <summary>Warns that the membership ends soon, until it is clicked away.</summary>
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
            // The click is not meant for the player's block around it.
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
