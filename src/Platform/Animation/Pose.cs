/*
 * Gathers weighted curve values for one object tree and then writes them out together. Add binds a
 * clip's curves to their targets on first use and passes each curve on to its AnimatedValue. Apply
 * makes the values take effect and then notifies the components collected in written, a set shared
 * with the AnimatedField instances.
 */
namespace Gloamcraft.Platform;

/// <summary>The animated values of an object and its descendants. It combines the results of several clips.</summary>
internal sealed class Pose(SceneObject root)
{
    /// <summary>
    /// Clips that aim at the same target share one entry, which is how their results blend. A null
    /// entry remembers a failed search, so it is neither repeated nor logged again.
    /// </summary>
    private readonly Dictionary<(string Path, ClipTarget Target, string Component, string Field), AnimatedValue?> values = [];
    private readonly Dictionary<Clip, AnimatedValue?[]> bindings = [];
    private readonly List<AnimatedValue> all = [];
    private readonly HashSet<Component> written = [];

    /// <summary>Adds the result of a clip at the given time. Nothing changes until <see cref="Apply"/> is called.</summary>
    public void Add(Clip clip, float time, float weight)
    {
        if (weight <= 0)
            return;
        if (!bindings.TryGetValue(clip, out var binding))
            bindings[clip] = binding = Bind(clip);
        // Binding and curves are matched by index, so a clip's curves must keep their order once
        // it is bound.
        for (var i = 0; i < binding.Length; i++)
            binding[i]?.Add(clip.Curves[i], time, weight);
    }

    public void Apply()
    {
        foreach (var value in all)
            value.Apply();
        // Runs after all values are applied, so that no component reacts to a half-written pose.
        foreach (var component in written)
            World.Guard(component, static animated => animated.EngineFieldsAnimated());
        written.Clear();
    }

    private AnimatedValue?[] Bind(Clip clip)
    {
        var binding = new AnimatedValue?[clip.Curves.Count];
        for (var i = 0; i < binding.Length; i++)
        {
            var curve = clip.Curves[i];
            var key = curve.Aim;
            if (!values.TryGetValue(key, out var value))
            {
                values[key] = value = Find(clip, curve);
                if (value != null)
                    all.Add(value);
            }

            binding[i] = value;
        }

        return binding;
    }

    private AnimatedValue? Find(Clip clip, ClipCurve curve)
    {
        if ((curve.IsBone ? root.Transform.Descendant(curve.Path) : root.Transform.Find(curve.Path)) is not { } target)
        {
            // This is no error, because clips are shared and not every figure has all parts.
            return null;
        }

        switch (curve.Target)
        {
            case ClipTarget.Position:
            case ClipTarget.Scale:
                return new AnimatedPlace(target, curve.Target);
            case ClipTarget.Rotation:
                return new AnimatedTurn(target);
            case ClipTarget.Active:
                return new AnimatedFlag(target.SceneObject);
        }

        // The first component that matches both type and field wins; one with the right type but
        // no such field is passed over.
        foreach (var component in target.SceneObject.GetComponents<Component>())
        {
            if (IsCalled(component.GetType(), curve.Component) && FieldSetter.Of(component.GetType(), curve.Field) is { } setter)
                return new AnimatedField(component, setter, written);
        }

        EngineLog.Error(
            $"The clip '{clip.Name}' finds no {curve.Component} with the number '{curve.Field}' on '{root.Name}/{curve.Path}'.");
        return null;
    }

    private static bool IsCalled(Type? type, string name)
    {
        // Walking up the base types lets a curve that names a base class reach a derived
        // component.
        for (; type != null; type = type.BaseType)
        {
            if (type.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
                return true;
        }

        return false;
    }
}
