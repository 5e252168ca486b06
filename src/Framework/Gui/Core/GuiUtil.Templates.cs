namespace Gloamcraft.Framework;

public static partial class GuiUtil
{
    /// <summary>
    /// Creates a copy of the template below the parent and updates its layout. Returns null when there is no template.
    /// </summary>
    public static NComponent? InstantiateNComponent(NGroup? parent, NComponent? template)
    {
        if (!template.Alive())
            return null;
        var component = Content.Clone(template, parent.OrNull()?.Transform);
        component.ForceParentChange(parent.OrNull());
        var transform = component.Transform;
        transform.LocalPosition = Vector3.Zero;
        transform.LocalRotation = Quaternion.Identity;
        transform.LocalScale = Vector3.One;
        component.ResizeThatIgnoresApproximatelyChecks(component.Width, component.Height);
        return component;
    }

    public static NComponent? InstantiateNComponent(NGroup? parent, string path) =>
        InstantiateNComponent(parent, Content.Load<SceneObject>(path)?.GetComponent<NComponent>());

    /// <summary>Creates a child object with a component.</summary>
    public static T InstantiateNComponent<T>(NGroup parent, string name)
        where T : NComponent
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(parent.Transform, false);
        var component = child.AddComponent<T>();
        component.ForceParentChange(parent);
        return component;
    }

    /// <summary>Creates a child that shares the row or column of its parent equally with its siblings.</summary>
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

    /// <summary>Creates a popup from the template. The caller must open it.</summary>
    public static Popup? InstantiatePopup(PopupGroup? template)
    {
        if (!template.Alive())
            return null;
        // The click that opens the popup must not also reach the new popup.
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
