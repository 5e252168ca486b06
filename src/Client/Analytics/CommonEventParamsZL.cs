using System.Linq;

namespace Gloamcraft.Client;

/// <summary>Adds the player's location to every event: the scene, the screen and the open popups.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(CommonEventParams))]
public class CommonEventParamsZL : CommonEventParams
{
    public override void AddMandatoryParams(List<EventParam> parameters)
    {
        base.AddMandatoryParams(parameters);
        if (Navigation.Instance.CurrentScene is { } scene)
            parameters.Add(new("sceneName", scene.SceneName));
        if (MainMenuController.Instance is { } menu)
            parameters.Add(new("screen", menu.CurrentScreenName));
        if (PopupManager.Instance.OpenedPopups is { Count: > 0 } popups)
            parameters.Add(new("popups", string.Join(',', popups.Select(NameOf))));
    }

    private static string NameOf(NComponent popup) => popup.Alive() ? popup.SceneObject.Name : "(destroyed)";
}
