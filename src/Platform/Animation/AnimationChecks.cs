using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// Checks animations for <see cref="ICheckedContent"/>. Without them, an unknown trigger or a missing event would cause no error
/// message.
/// </summary>
public static class AnimationChecks
{
    /// <summary>Checks that the machine has the parameters that the code sets.</summary>
    public static void ExpectParameters(this StateMachine? machine, Action<string> report, params IEnumerable<string> names)
    {
        foreach (var name in names.Where(name => machine == null || !machine.HasParameter(name)))
            report($"No state machine has the parameter '{name}', which the code sets.");
    }

    /// <summary>Checks that the clips of the listener's object call the methods that the code waits for.</summary>
    public static void ExpectClipEvents(this Component listener, Action<string> report, params IEnumerable<string> methods)
    {
        var clips = listener.SceneObject.GetComponents<ClipPlayer>().SelectMany(player => player.AuthoredClips)
            .Concat(listener.SceneObject.GetComponents<StateMachine>().SelectMany(machine => machine.Clips));
        foreach (var method in methods.Except(CallsOf(clips)))
            report($"No clip of '{listener.Name}' calls {method}, for which the code waits.");
    }

    /// <summary>Checks that the machine calls the method whenever it has entered the state.</summary>
    public static void ExpectStateEvent(this StateMachine? machine, Action<string> report, string state, string method)
    {
        // If clips are blended, only the first one calls methods.
        var clips = machine?.Machine?.Layers.Select(layer => layer.Find(StateNames.Hash(state))?.Clip).OfType<Clip>() ?? [];
        if (!clips.Any(clip => clip.Events.Any(moment => moment.Method == method && moment.Time <= clip.Length)))
            report($"The state '{state}' never calls {method}, for which the code waits.");
    }

    /// <summary>Checks that a component on the player's object has each method that the clips call.</summary>
    internal static void ExpectListeners(Component player, IEnumerable<Clip> clips, Action<string> report)
    {
        var components = player.SceneObject.GetComponents<Component>();
        foreach (var method in CallsOf(clips).Where(method => !components.Exists(component => Messages.Has(component, method))))
            report($"Nothing on '{player.Name}' has the method {method} that its clip calls.");
    }

    private static IEnumerable<string> CallsOf(IEnumerable<Clip> clips) =>
        clips.SelectMany(clip => clip.Events).Select(moment => moment.Method).Distinct();
}
