namespace Gloamcraft.Framework;

public static class EventManagementHelper
{
    /// <summary>Raises the event on each dispatcher. An exception in a handler doesn't affect the others.</summary>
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

    /// <summary>Returns the dispatcher on the object itself or on its nearest ancestor that has one.</summary>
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
