using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// For <see cref="ICheckedContent"/>: an unknown trigger is ignored and a missing event never comes, both in silence.
/// </summary>
public static class AnimationChecks
{
    /// <summary>The code sets these on the machine.</summary>
    public static void ExpectParameters(this StateMachine? machine, Action<string> report, params IEnumerable<string> names)
    {
        foreach (var name in names.Where(name => machine == null || !machine.HasParameter(name)))
            report($"No state machine has the parameter '{name}', which the code sets.");
    }

    /// <summary>The code waits for these calls from the clips that the listener's object plays.</summary>
    public static void ExpectClipEvents(this Component listener, Action<string> report, params IEnumerable<string> methods)
    {
        var clips = listener.SceneObject.GetComponents<ClipPlayer>().SelectMany(player => player.AuthoredClips)
            .Concat(listener.SceneObject.GetComponents<StateMachine>().SelectMany(machine => machine.Clips));
        foreach (var method in methods.Except(CallsOf(clips)))
            report($"No clip of '{listener.Name}' calls {method}, for which the code waits.");
    }

    /// <summary>The code waits for this call whenever the machine has entered that state.</summary>
    public static void ExpectStateEvent(this StateMachine? machine, Action<string> report, string state, string method)
    {
        // Of blended clips the first one makes the calls.
        var clips = machine?.Machine?.Layers.Select(layer => layer.Find(StateNames.Hash(state))?.Clip).OfType<Clip>() ?? [];
        if (!clips.Any(clip => clip.Events.Any(moment => moment.Method == method && moment.Time <= clip.Length)))
            report($"The state '{state}' never calls {method}, for which the code waits.");
    }

    /// <summary>Somebody on the player's object has each method that the clips call.</summary>
    internal static void ExpectListeners(Component player, IEnumerable<Clip> clips, Action<string> report)
    {
        var components = player.SceneObject.GetComponents<Component>();
        foreach (var method in CallsOf(clips).Where(method => !components.Exists(component => Messages.Has(component, method))))
            report($"Nothing on '{player.Name}' has the method {method} that its clip calls.");
    }

    private static IEnumerable<string> CallsOf(IEnumerable<Clip> clips) =>
        clips.SelectMany(clip => clip.Events).Select(moment => moment.Method).Distinct();
}
