namespace Gloamcraft.Client;

/// <summary>The row of videos for new players on the community tab.</summary>
public sealed class TutorialVideoSection : NGroup
{
    [Authored(Required = true)] private NScrollableList tutorialsList;

    /// <summary>The section disappears as soon as its videos are listed with the other news.</summary>
    public void ReloadVideos()
    {
        var videos = CommunityNewsModel.Instance.CommunityVideos;
        tutorialsList.DataProvider = videos;
        if (videos is { Count: > 0 })
            return;
        GetComponentInParents<CommunityTabController>(true)!.UpdateView();
        SceneObject.Destroy();
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(CommunityNewsModel.Instance, CommunityNewsModel.NewsUpdated, ReloadVideos);
        ReloadVideos();
    }
}
