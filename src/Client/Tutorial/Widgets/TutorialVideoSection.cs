namespace Gloamcraft.Client;

/// <summary>The row of videos for new players on the community tab.</summary>
public sealed class TutorialVideoSection : NGroup
{
    [Authored(Required = true)] private NScrollableList tutorialsList;

    public void ReloadVideos() => tutorialsList.DataProvider = CommunityNewsModel.Instance.CommunityVideos;

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(CommunityNewsModel.Instance, CommunityNewsModel.NewsUpdated, ReloadVideos);
        ReloadVideos();
    }
}
