namespace Gloamcraft.Client;

/// <summary>One battle in the row that shows how far the training has come.</summary>
public sealed class TutorialBattleMark : NRenderer
{
    [Authored(Required = true)] private NComponent won;

    protected override void OnStart()
    {
        base.OnStart();
        won.Visible = Index < TutorialsModel.Instance.CurrentTutorialBattleId;
    }
}
