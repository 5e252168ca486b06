namespace Gloamcraft.Framework;

public static class EventManagementHelper
{
    /// <summary>Delivers to each dispatcher in turn. An error in a handler stops nobody else.</summary>
    public static void Notify(IEventDispatcher?[] dispatchers, EventType eventType, EventArgs args)
    {
        foreach (var dispatcher in dispatchers)
        {
            if (dispatcher == null || dispatcher is EngineObject engineObject && !engineObject.Alive())
                continue;
            try
            {
                dispatcher.Dispatch(eventType, args);
            }
            catch (Exception e)
            {
                NLog.FatalError("Error in event handler for event " + eventType.EventName, e);
            }
        }
    }

    /// <summary>On the object itself, else on the nearest one above that has any.</summary>
    public static IEventDispatcher? FindFirstIEventDispatcher(SceneObject? sceneObject)
    {
        for (var current = sceneObject.OrNull(); current != null; current = current.Transform.Parent?.SceneObject)
        {
            if (current.GetComponent<IEventDispatcher>() is { } dispatcher)
                return dispatcher;
        }
        return null;
    }

    public static IEventDispatcher? FindSceneObjectParentDispatcher(SceneObject? sceneObject) =>
        FindFirstIEventDispatcher(sceneObject.OrNull()?.Transform.Parent?.SceneObject);
}
