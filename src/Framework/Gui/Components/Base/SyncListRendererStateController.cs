/*
 * Passes a renderer's change of state from one list to the others in allLists. The subscriptions
 * made at the start lead to one handler, which finds the renderer and its list in the event's
 * propagation chain and has every other list take over the state. The subscriptions are removed
 * while the lists are changed and restored afterwards.
 */
namespace Gloamcraft.Framework;

/// <summary>Gives renderers with the same index the same visual state in several lists.</summary>
public class SyncListRendererStateController : SceneBehaviourProxy
{
    [Authored] private List<NBaseList> allLists = [];

    protected override void EngineStart() => SubscribeToAllLists();

    public void SubscribeToAllLists()
    {
        foreach (var list in allLists)
            SafeSubscribe(list, NComponent.UIStateChanged, OnListRendererStateChanged);
    }

    public void UnsubscribeFromAllLists()
    {
        foreach (var list in allLists)
            list.Unsubscribe(NComponent.UIStateChanged, OnListRendererStateChanged);
    }

    private void OnListRendererStateChanged(EventArgs args)
    {
        // The last condition looks for a list of this group, so lists outside the group are passed
        // over when the source is determined.
        if (args is not NComponent.UIStateChangedEventArgs || allLists.Count < 2
            || !args.GetFirstInPropagationChain<NRenderer>(out var renderer)
            || !args.GetFirstInPropagationChain<NBaseList>(out var source, allLists.Contains))
        {
            return;
        }
        // Unsubscribes first, because the changes below would raise the same event.
        UnsubscribeFromAllLists();
        foreach (var list in allLists)
        {
            if (list != source)
                list.SyncStateWithRendererFromOtherList(renderer);
        }
        SubscribeToAllLists();
    }
}
