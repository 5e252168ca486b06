namespace Gloamcraft.Client;

/// <summary>A line of the credits. The hidden name stands out.</summary>
public sealed class NPeopleRenderer : NRenderer
{
    private const float HiddenNameScale = 1.2f;

    [Authored(Required = true)] private NLabel nPerson;

    public bool IsHiddenName => Data as string == Credits.HiddenName;

    protected override void DataChanged()
    {
        base.DataChanged();
        nPerson.Label!.Text = Data as string;
        nPerson.Label.Color = IsHiddenName ? Color.Yellow : Color.White;
        nPerson.ScaleFromCenter(IsHiddenName ? HiddenNameScale : 1f);
    }
}
