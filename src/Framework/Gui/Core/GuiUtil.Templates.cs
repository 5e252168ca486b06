namespace Gloamcraft.Framework;

public static partial class GuiUtil
{
    /// <summary>A copy of the template under the parent, laid out; none for no template.</summary>
    public static NComponent? InstantiateNComponent(NGroup? parent, NComponent? template)
    {
        if (!template.Alive())
            return null;
        var component = Content.Clone(template, parent.OrNull()?.Transform);
        component.ForceParentChange(parent.OrNull());
        var transform = component.Transform;
        (transform.LocalPosition, transform.LocalRotation, transform.LocalScale) =
            (Vector3.Zero, Quaternion.Identity, Vector3.One);
        component.ResizeThatIgnoresApproximatelyChecks(component.Width, component.Height);
        return component;
    }

    public static NComponent? InstantiateNComponent(NGroup? parent, string path) =>
        InstantiateNComponent(parent, Content.Load<SceneObject>(path)?.GetComponent<NComponent>());

    /// <summary>A new child object with a new component.</summary>
    public static T InstantiateNComponent<T>(NGroup parent, string name)
        where T : NComponent
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(parent.Transform, false);
        var component = child.AddComponent<T>();
        component.ForceParentChange(parent);
        return component;
    }

    /// <summary>A new child that shares the row or column of its parent evenly with the others.</summary>
    public static T InstantiateShare<T>(NGroup parent, string name)
        where T : NComponent
    {
        var component = InstantiateNComponent<T>(parent, name);
        var place = component.AddSettings<NRelativeSettings>();
        place.Width.SetRelative(1f);
        place.Height.SetRelative(1f);
        return component;
    }

    public static NComponent InstantiateNComponentWithWidget<WidgetType>(NGroup parent, string name)
        where WidgetType : UIWidget
    {
        var component = InstantiateNComponent<NComponent>(parent, name);
        component.SetWidget<WidgetType>();
        return component;
    }

    /// <summary>Under the popup manager's holder. The caller opens it.</summary>
    public static Popup? InstantiatePopup(PopupGroup? template)
    {
        if (!template.Alive())
            return null;
        // The press that asked for the popup must not go on in it.
        InputEventManager.Instance.BlockMouseInput();
        try
        {
            return InstantiateNComponent(PopupManager.Instance.PopupHolder, template)!.GetComponent<Popup>();
        }
        finally
        {
            InputEventManager.Instance.UnblockMouseInput();
        }
    }

    public static Popup? InstantiatePopup(string path) =>
        InstantiatePopup(Content.Load<SceneObject>(path)?.GetComponent<PopupGroup>());

    public static T? InstantiatePopup<T>(string path)
        where T : Popup =>
        InstantiatePopup(path) as T;
}
