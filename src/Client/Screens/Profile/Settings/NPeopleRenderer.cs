namespace Gloamcraft.Client;

/// <summary>A line of the credits. The name with the hidden gems is highlighted.</summary>
public sealed class NPeopleRenderer : NRenderer
{
    private const float HiddenNameScale = 1.2f;

    private static readonly Color32 HiddenNameColor = new(255, 217, 138, 255);

    [Authored(Required = true)] private NLabel nPerson;

    public bool IsHiddenName => Data as string == Credits.HiddenName;

    protected override void DataChanged()
    {
        base.DataChanged();
        nPerson.Label!.Text = Data as string;
        nPerson.Label.Color = IsHiddenName ? HiddenNameColor : Color.White;
        nPerson.ScaleFromCenter(IsHiddenName ? HiddenNameScale : 1f);
    }
}
